// Special offers are sold until the player has had all of them, also after a restart. Others open by themselves when they fit:
// one at a time and never on the first day. Before one goes that is there only once, the player is asked.
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "events/battle_tab_events.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "store/offers/big_offer_card.h"
#include "store/offers/offer_moments.h"
#include "store/offers/popup_offer.h"
#include "store/screens/store_item_offer.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {
namespace {

class OffersJourneyTest : public DaysFixture {
 protected:
  OffersJourneyTest() : DaysFixture({.Level = 12, .Fortune = Backend::Fortune::Rich}) {}
  void EnterStore() {
    Play();
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<BigOfferCard>()); }));
    _world->Step(20, 0.05f);
  }
  // None once it is sold out.
  Engine::Ref<BigOfferCard> Card(const std::string& itemId) {
    for (const auto& card : _world->FindAll<BigOfferCard>())
      if (card->Item()->Object->ItemId == itemId) return card;
    return nullptr;
  }
  // The main menu has shown him all that it opens with.
  void PlayUntilFree() {
    ASSERT_NO_FATAL_FAILURE(Play());
    ASSERT_TRUE(RunUntil(&OfferMoments::IsPlayerFree));
    _world->Get<Engine::Device>().TestLab = {};
  }
  std::string TextOf(const std::string& itemId, std::string_view part) {
    return Card(itemId)->Owner().FindChild(part)->GetBelow<Engine::Text>()->GetText();
  }
  void Buy(const std::string& itemId) {
    StoreItemOffer::Open(Card(itemId)->Item(), {});
    SeePopup(PopupRewardList::POPUP_ID);
    TapOnPopup("_buyButton");
    ASSERT_TRUE(SeeRewards());
    _world->Step(20, 0.05f);
  }
};

TEST_F(OffersJourneyTest, AnOfferIsSoldUntilThereIsNoneLeft) {
  EnterStore();
  LeavePicture("Offers");
  EXPECT_EQ(TextOf("rangers_box", "_leftText"), Localize("IDS_OFFER_LEFT", {2}));
  EXPECT_TRUE(TextOf("rangers_box", "_timerText").starts_with(Localize("IDS_OFFER_ENDS_IN")));
  Buy("rangers_box");
  EnterStore();
  EXPECT_EQ(TextOf("rangers_box", "_leftText"), Localize("IDS_OFFER_LEFT", {1})) << "after a restart";
  Buy("rangers_box");
  EXPECT_FALSE(Card("rangers_box"));
  LeavePicture("OffersSoldOut");
}

TEST_F(OffersJourneyTest, WhatFitsIsOfferedOnceHeHasTime) {
  const auto lookAtCreature = [this] {
    EventDelegate::FireCharacterSheetEntered(DataLink<CreatureStaticData>("briarglim").Get());
    EventDelegate::FireCharacterSheetClosedEvent();
    _world->Step(60, 0.05f);
    return PopupManager::Instance().IsPopupOpen(PopupOffer::POPUP_ID);
  };
  PlayUntilFree();
  EXPECT_FALSE(lookAtCreature()) << "it is his first day";
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  PlayUntilFree();
  ASSERT_TRUE(lookAtCreature());
  LeavePicture("OfferThatFits");
  TapOnPopup("_closeButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  EXPECT_FALSE(lookAtCreature()) << "one is enough";
}

TEST_F(OffersJourneyTest, ANewLevelAndANewArenaBringOffersOnce) {
  struct Occasion {
    const char* Text;
    std::function<void()> Comes;
  };
  const Occasion OCCASIONS[] = {{"IDS_LEVEL_UP_OFFER", [] { EventDelegate::FirePlayerLevelUpFlowEnded(); }},
                                {"IDS_ARENA_OFFER", [] {
                                   PlayerSave::Instance().PlayerStatus->UnlockedRewardArena = 3;
                                   EventDelegate::OnEndArenaUnlocked();
                                 }}};
  const auto isOffered = [this](const Occasion& occasion) {
    occasion.Comes();
    _world->Step(60, 0.05f);
    LeavePicture(occasion.Text);
    return PopupManager::Instance().IsPopupOpen(PopupOffer::POPUP_ID);
  };
  PlayUntilFree();
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  for (const Occasion& occasion : OCCASIONS) {
    SCOPED_TRACE(occasion.Text);
    _backend->Advance(Orvex::TimeSpan::FromHours(2));  // one is enough for an hour
    PlayUntilFree();
    ASSERT_TRUE(isOffered(occasion));
    Engine::SceneObject& popup = *PopupManager::Instance().GetPopupById(PopupOffer::POPUP_ID);
    EXPECT_EQ(Orvex::FindObject(popup, "_description")->Get<Engine::Text>()->GetText(),
              Localize(occasion.Text));
    TapOnPopup("_closeButton");
    SeePopup(PopupConfirmation::POPUP_ID);
    TapOnPopup("_confirmButton");
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
    _backend->Advance(Orvex::TimeSpan::FromHours(2));
    PlayUntilFree();
    EXPECT_FALSE(isOffered(occasion)) << "once";
  }
}

}  // namespace
}  // namespace Zal
