// Two people in one sanctuary, each with a whole game of his own: one leaves a creature there, the other looks after it, and
// its owner has it back with the DNA that it brings.
#include "backend/companions/companions.h"
#include "base/values/numbers.h"
#include "creatures/cards/creature_ways.h"
#include "events/friend_events.h"
#include "events/reward_events.h"
#include "events/sanctuary_events.h"
#include "features/mailbox/mailbox_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/sanctuaries/interface/character_sheet_sanctuary_controller.h"
#include "features/sanctuaries/interface/sanctuary_ui_controller.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/shared/popup_shared_sanctuary.h"
#include "features/sanctuaries/shared/shared_sanctuary_access_controller.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "session/player/player_save.h"
#include "social/alliance/guild_actions.h"
#include "social/menu/social_page.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class SanctuaryVisitorsJourney : public SharedBackendFixture {
 protected:
  void GoToMainMenu(const Told& told) {
    StartGameAs(told);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] {
      return _world->Scenes.Find("MainMenu") && !LoadingScreenManager::Instance().IsLoadingScreenActive();
    }));
    _world->Step(20, 0.05f);
  }
  // The same one for everybody, as it is at the moment.
  Ptr<SanctuaryObject> LookAtSanctuary() {
    const OrvLatLng place = PlacesOfTown(GeolocUtils::LongRangeCellId(48.2, 16.37)).front().Where;
    Ptr<SanctuaryObject> seen;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::StorageReceivedEvent,
                  [&seen](const Ptr<SanctuaryObject>& sanctuary, bool) { seen = sanctuary; });
    SanctuaryManager::Instance().RequestSanctuary(Orvex::ToText(place.Lat), Orvex::ToText(place.Lng));
    EXPECT_TRUE(RunUntil([&] { return bool(seen); }));
    return seen;
  }
  void WaitForSanctuary() {
    ASSERT_TRUE(RunUntilState(GameState::Sanctuary));
    ASSERT_TRUE(RunUntil([this] {
      return !_world->FindAll<EnclosureCardController>().empty() &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive();
    }));
    PopupManager::Instance().CloseAllPopup();
    _world->Step(20, 0.05f);
  }
  void Enter() {
    SanctuaryManager::Instance().EnterSanctuary(LookAtSanctuary(), SanctuaryAccessType::Local);
    WaitForSanctuary();
  }
  void TapSoon(const Engine::Component& button) {
    ASSERT_TRUE(RunUntil([&] { return Engine::WhatBlocksTap(button).empty(); }))
        << Engine::WhatBlocksTap(button);
    Engine::Tap(button);
    _world->Step(3, 0.02f);
  }
  static bool BelongsToPerson(const SanctuaryDinoObject& dino) {
    return !dino.IsOwnedByMe() && !Backend::IsCompanion(dino.CreatureOwnerId);
  }

  void WatchRewards() {
    ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
    ASSERT_TRUE(RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    }));
  }

  // --- The visitor
  void CollectFoodAndToys() {
    MailboxController& mailbox = MailboxController::Instance();
    const auto& mails = mailbox.MailboxItemList();
    const auto mail = std::ranges::find(mails, "IDS_MAIL_CARE", [](const auto& item) { return item->Title; });
    ASSERT_NE(mail, mails.end());
    mailbox.Process(*mail, [&mailbox](const Ptr<ProcessMail_Response>& response) {
      if (response) mailbox.CollectRewards(*response);
    });
    WatchRewards();
  }
  void CareForCreatureOfPerson() {
    ASSERT_TRUE(RunUntil([this] {
      return std::ranges::any_of(LookAtSanctuary()->GetDinoList(),
                                 [](const auto& dino) { return BelongsToPerson(*dino); });
    }));
    Enter();
    const auto enclosure = _world->FindAll<EnclosureController>().front();
    const auto& points = enclosure->GetCreaturesList();
    const auto point = std::ranges::find_if(points, [](const auto& one) {
      return !one->IsFree() && BelongsToPerson(*one->GetSanctuaryDinoObject());
    });
    ASSERT_NE(point, points.end());
    enclosure->ShowDino(*point);
    bool isRewarded = false;
    Engine::Listeners listeners;
    listeners.Add(
        EventDelegate::SanctuaryReceivedCareRewardEvent,
        [&](int32_t, const auto& rewards, int64_t, int64_t, bool) { isRewarded = !rewards.empty(); });
    TapSoon(*_world->FindAll<SanctuaryCaringButtonController>().front()->Owner().Get<Engine::Button>());
    EXPECT_TRUE(RunUntil([&] { return isRewarded; }));
    _world->Step(40, 0.05f);
    LeavePicture("VisitorCares");
  }

  // --- The owner
  std::string LeaveCreature() {
    Ptr<Creature> chosen;
    for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
      if (PopupSanctuarySelectDinoToAdd::CreatureUnselectableErrorText(*creature).empty()) chosen = creature;
    }
    EXPECT_TRUE(chosen);
    SanctuaryManager::Instance().AddDinoToEnclosure(chosen, 0);
    EXPECT_TRUE(RunUntil([&] { return SanctuaryManager::IsCreatureInSanctuary(*chosen); }));
    return chosen->CreatureDataId;
  }
  void GoHome() {
    SanctuaryManager::Instance().ExistSanctuary();
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  }
  // From the creature's sheet.
  void VisitCreature(const std::string& species) {
    CreatureWays::OpenSheet(DataLink<CreatureStaticData>(species).Get());
    ASSERT_TRUE(RunUntil([this] {
      const auto section = _world->Find<CharacterSheetSanctuaryController>();
      return section && section->Owner().IsActive() &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive();
    }));
    _world->Step(20, 0.05f);
    LeavePicture("SheetOfCreatureAway");
    TapPart(_world->Find<CharacterSheetSanctuaryController>()->Owner(), "_goToSanctuaryButton");
    WaitForSanctuary();
  }
  void CollectReturned() {
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::ROSTER_INDEX, "test");
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<PopupSanctuaryReturningCreatures>()); }));
    TapPart(_world->Find<PopupSanctuaryReturningCreatures>()->Owner(), "_collectAllButton");
    WatchRewards();
  }
};

TEST_F(SanctuaryVisitorsJourney, OneLeavesACreatureAnotherCaresForItAndTheOwnerHasItBackWithDna) {
  if (const auto told = SecondProcess::Told()) {
    GoToMainMenu(*told);
    CollectFoodAndToys();
    return CareForCreatureOfPerson();
  }
  StartBackend({.Level = 12});
  SecondProcess visitor(Words("visitor"));
  GoToMainMenu(Words("own"));
  Enter();
  const std::string species = LeaveCreature();
  EXPECT_TRUE(visitor.Succeeds());
  EXPECT_GT(LookAtSanctuary()->SanctuaryPoints, 0);
  GoHome();
  VisitCreature(species);
  GoHome();

  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromHours(7));
  GoToMainMenu(Words("own"));
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(species);
  const auto stay = SanctuaryManager::GetSanctuaryCreatureFromOwnedCreature(*creature);
  ASSERT_TRUE(stay);
  const int64_t before = creature->Dna;
  CollectReturned();
  EXPECT_EQ(creature->Dna, before + stay->GetEndOfDurationDnaRewardAmount());
  EXPECT_FALSE(SanctuaryManager::IsCreatureInSanctuary(species));
}

TEST_F(SanctuaryVisitorsJourney, AMemberSharesWhereHisCreatureIsWithHisAllianceAndGoesThereFromAfar) {
  StartBackend({.Level = 12});
  GoToMainMenu(Words("own"));
  const auto found = GuildProvider::GetProfile("Fern Keepers");
  ASSERT_TRUE(RunUntil([&found] { return found.IsDone(); }));
  GuildActions::Join(found.Result()->GuildId.value()).Forget();
  ASSERT_TRUE(RunUntil([] { return GuildProvider::Instance().HasGuild(); }));
  Enter();
  LeaveCreature();
  GoHome();

  TurnToPage(MainMenuIndexes::SOCIAL_INDEX);
  EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
  ASSERT_TRUE(RunUntil([] { return !SharedSanctuaryManager::Instance().SharedSanctuariesData().empty(); }));
  const auto badge = Orvex::FindObject(_world->Find<SocialPage>()->Owner(), "_allianceBadge")
                         ->Get<CallToActionNotification>();
  const int32_t others = badge->ActiveCount();
  CallToActionHelper::DispatchSharedSanctuary("another member's");
  EXPECT_EQ(badge->ActiveCount(), others + 1) << "the way there is marked on each step";
  _world->Step(20, 0.05f);
  LeavePicture("SharedInHub");
  TapPart(_world->Find<SharedSanctuaryAccessController>()->Owner(), "_button");
  const auto isListOpen = [] { return PopupManager::Instance().IsPopupOpen(PopupSharedSanctuary::POPUP_ID); };
  ASSERT_TRUE(RunUntil(isListOpen));
  _world->Step(20, 0.05f);
  LeavePicture("SharedList");
  TapOnPopup("_goToSanctuaryButton");
  WaitForSanctuary();
  GoHome();
  EXPECT_TRUE(RunUntil(isListOpen)) << "he comes back to where he was";
  _world->Step(20, 0.05f);
  LeavePicture("SharedBack");
}

}  // namespace
}  // namespace Zal
