// Special offers are sold until the player has had all of them, also after a restart. Others open by themselves when they fit:
// one at a time and never on the first day. Before one goes that is there only once, the player is asked.
#include "commands/session/kill_switch.h"
#include "core/util/localize.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/store/contextual_offer_data.h"
#include "engine/device/device.h"
#include "events/battle_tab_events.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "store/offers/big_offer_card.h"
#include "store/offers/offer_moments.h"
#include "store/offers/popup_offer.h"
#include "store/screens/store_item_offer.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/carousel.h"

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
    // On some days another offer comes first.
    for (int i = 0; i < 4 && !Card("rangers_box"); i++) {
      TapPart(_world->Find<BigOfferCard>()->Owner().GetAbove<Carousel>()->Owner(), "_nextButton");
      _world->Step(20, 0.05f);
    }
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
    ASSERT_TRUE(ReadUntil(&OfferMoments::IsPlayerFree));
    _world->Get<Engine::Device>().TestLab = {};
  }
  std::string TextOf(const std::string& itemId, std::string_view part) {
    return Card(itemId)->Owner().FindChild(part)->GetBelow<Engine::Text>()->GetText();
  }
  void Buy(const std::string& itemId) {
    Engine::Tap(Engine::RectOf(*Card(itemId)->Owner().FindChild("_name")).WorldRectangle().Centre());
    SeePopup(PopupRewardList::POPUP_ID);
    _world->Step(20, 0.05f);
    LeavePicture("OfferList");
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
  const auto switches = New<GetKillSwitch_Response>();
  switches->Ok = true;
  for (const bool isOff : {true, false}) {
    switches->Config.ContextualOffers = isOff;
    EventDelegate::FireKillSwitchReceivedEvent(switches);
    ASSERT_EQ(lookAtCreature(), !isOff);
  }
  LeavePicture("OfferThatFits");
  TapOnPopup("_closeButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "the store always has it";
  EXPECT_FALSE(lookAtCreature()) << "one is enough";
}

TEST_F(OffersJourneyTest, WhatFitsACreatureIsOfferedInItsSheet) {
  PlayUntilFree();
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  PlayUntilFree();
  DataLink<ContextualOfferData>("offer_missing_dna").Get()->TriggerType = TriggerType::OnEnter;
  const auto species = DataManager::Instance().GetCreatureData("briarglim");
  GameStateController::GoToCharacterSheet(species, CharacterSheetUtil::GetSceneNameByCreature(*species));
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupOffer::POPUP_ID); }));
  EXPECT_TRUE(IsAt(GameState::CharacterSheet));
  _world->Step(20, 0.05f);
  LeavePicture("OfferInSheet");
}

TEST_F(OffersJourneyTest, ANewLevelAndANewArenaBringOffersOfTheirOwn) {
  const auto seeOffer = [this](const std::function<void()>& occasion) -> std::string {
    _backend->Advance(Orvex::TimeSpan::FromHours(2));  // one is enough for an hour
    PlayUntilFree();
    occasion();
    _world->Step(60, 0.05f);
    const auto popup = PopupManager::Instance().GetPopupById(PopupOffer::POPUP_ID);
    if (!popup) return "";
    const std::string text = Orvex::FindObject(*popup, "_description")->Get<Engine::Text>()->GetText();
    LeavePicture("Offer" + text.substr(0, 12));
    return text;
  };
  const auto reachLevel = [] { EventDelegate::FirePlayerLevelUpFlowEnded(); };
  const auto reachArena = [] {
    PlayerSave::Instance().PlayerStatus->UnlockedRewardArena = 3;
    EventDelegate::OnEndArenaUnlocked();
  };
  PlayUntilFree();
  _backend->Advance(Orvex::TimeSpan::FromDays(2));
  EXPECT_EQ(seeOffer(reachLevel), Localize("IDS_LEVEL_UP_OFFER"));
  TapOnPopup("_closeButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());

  EXPECT_EQ(seeOffer(reachLevel), Localize("IDS_LEVEL_UP_CLUTCH")) << "he let the first one go";
  TapOnPopup("_buyButton");
  SeePopup(PopupIncubator::POPUP_ID);
  TapOnPopup("_buyButton");
  ASSERT_TRUE(SeeRewards()) << "the store itself doesn't sell it";

  EXPECT_EQ(seeOffer(reachArena), Localize("IDS_ARENA_OFFER"));
  EXPECT_EQ(seeOffer(&EventDelegate::OnMainMenuEntered), Localize("IDS_ARENA_OFFER"))
      << "he has closed the game instead of answering";
  TapOnPopup("_closeButton");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  EXPECT_EQ(seeOffer(reachArena), "") << "only this once";
}

}  // namespace
}  // namespace Zal
