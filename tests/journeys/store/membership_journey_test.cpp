// A new member has what members get more of at once, and loses it after a month.
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/device/device.h"
#include "events/drone_events.h"
#include "events/store_events.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "map/drone/drone_records.h"
#include "map/world/places/playable_location_manager.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"
#include "store/offers/offer_moments.h"
#include "store/subscription/popup_vip_subscription.h"
#include "store/subscription/subscription_manager.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/store_popups.h"

namespace Zal {
namespace {

class MembershipJourneyTest : public DaysFixture {};

TEST_F(MembershipJourneyTest, PerksComeAtOnceAndEndAfterAMonth) {
  Play();
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
  _world->Step(20, 0.05f);
  LeavePicture("MembershipInStore");
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  _world->Step(20, 0.05f);
  Open(MapButtonPlace::Gift);
  TapOnPopup("_vipButton");
  SeePopup(PopupVipSubscription::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("Membership");
  int changes = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SubscriptionStatusChanged, [&changes](auto) { changes++; });
  TapOnPopup("_buyButton");
  ASSERT_TRUE(SeeRewards());
  ASSERT_TRUE(RunUntil([&changes] { return changes == 1; }));
  EXPECT_TRUE(RunningGame::Current().HasActiveSubscription());
  _world->Step(20, 0.05f);
  LeavePicture("MembershipBegun");

  _backend->Advance(Orvex::TimeSpan::FromDays(29));
  Play();
  EXPECT_TRUE(RunningGame::Current().HasActiveSubscription());
  EXPECT_GT(SubscriptionManager::Instance().End(), NetworkTimer::GetServerTime()) << "he can read until when";
  PopupVipSubscription::Open();
  _world->Step(20, 0.05f);
  LeavePicture("MembershipOfMember");
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  Play();
  EXPECT_FALSE(RunningGame::Current().HasActiveSubscription());
}

// Of what he was promised, one thing comes by mail.
TEST_F(MembershipJourneyTest, WhoseGameEndsWhileHePaysReadsWhereAllOfItIs) {
  Play();
  PopupVipSubscription::Open();
  SeePopup(PopupVipSubscription::POPUP_ID);
  Engine::SystemQuestions& questions = _world->Get<Engine::Device>().Questions;
  questions.UsualAnswer = nullptr;
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([&] { return questions.Current() != nullptr; }));
  _line->PiecesUntilCut = 2;  // the payment arrives, but not its answer
  questions.Answer(0);
  ASSERT_TRUE(RunUntil([this] { return _line->PiecesUntilCut == 0; }));

  StartGameAs(Words("ann"));
  ASSERT_TRUE(RunUntil([] {
    return PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID);
  }));
  LeavePicture("MembershipPaidBefore");
  const auto text = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_description");
  EXPECT_EQ(text->Get<Engine::Text>()->GetText(),
            "You bought: Membership.\n" + Localize("IDS_VIP_WELCOME_IN_MAILBOX"));
}

// After a flight he is promised DNA with the membership. Somebody else has to pay for it, and the game ends before.
TEST_F(MembershipJourneyTest, PromisedDnaComesWithTheMembershipHoweverLate) {
  Play();
  Leave();
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  // On some days, he is offered something else at each of two starts.
  for (int start = 0; start < 2; start++) {
    Play();
    _world->Get<Engine::Device>().TestLab = {};
    ASSERT_TRUE(ReadUntil(&OfferMoments::IsPlayerFree));
    Leave();
    _backend->Advance(Orvex::TimeSpan::FromHours(2));
  }
  Play();
  Engine::Device& device = _world->Get<Engine::Device>();
  device.TestLab = {};
  device.Questions.UsualAnswer = nullptr;
  const auto flight = New<DroneEndEventParameters>();
  flight->DnaCollected = 10;
  int32_t dna = 0;
  for (const auto& [guid, species] : GetTable<CreatureStaticData>()) {
    if (species->RarityData.Guid != "legendary" || !species->IsPlayable()) continue;
    flight->SpeciesGuid = guid;
    dna = species->DnaResource()->TypeId;
  }
  const auto held = [&dna] { return ResourceManager::Instance().GetCurrencyAmount(dna); };
  const int64_t before = held();
  EventDelegate::FireDroneEndEvent(flight);
  SeePopup(PopupVipSubscription::POPUP_ID);
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([&] { return device.Questions.Current() != nullptr; }));
  device.Questions.Answer(2);
  SeePopup(PopupStoreError::POPUP_ID);
  Leave();

  Play();
  EXPECT_FALSE(RunningGame::Current().HasActiveSubscription());
  _world->Step(13, 5);
  EXPECT_TRUE(RunUntil([&] {
    EventDelegate::OnRewardAction();
    return held() > before;
  }));
  EXPECT_TRUE(RunningGame::Current().HasActiveSubscription());
}

}  // namespace
}  // namespace Zal
