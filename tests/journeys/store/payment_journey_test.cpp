// A player pays with play money: he gets what he pays for, once, whatever happens to his payment or to the game.
#include "analytics/hub/recorded_analytics.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/purchase_gift/popup_ftci_offer.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/resource_manager.h"
#include "store/purchases/platform_store.h"
#include "store/screens/popup_up_sale.h"
#include "store/screens/store_item_ui_controller.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "tests/journeys/fixtures/pass_season.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

class PaymentJourneyTest : public GameFixture {
 protected:
  enum Answer : size_t { Pays, PaysSlowly, AsksFirst, IsDeclined, Cancels };

  void EnterStore(Orvex::TimeSpan ahead = {}) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
    Backend().Servers()->Advance(ahead);
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
    ASSERT_TRUE(RunUntil([this] { return Card() != nullptr; }));
    EventDelegate::OnScrollShop(ShopCategory::HardCash);
    _world->Step(5, 0.05f);
  }
  StoreItemUiController* Card(const char* guid = "store_gems_pouch") {
    for (const auto& card : _world->FindAll<StoreItemUiController>())
      if (card->Item()->Guid() == guid) return card.Get();
    return nullptr;
  }
  // Up to his answer on the system's sheet.
  void ChooseToPay(Answer answer) {
    Engine::SystemQuestions& questions = _world->Get<Engine::Device>().Questions;
    questions.UsualAnswer = nullptr;
    TapPart(Card()->Owner(), "_buyButton");
    SeePopup(PopupBuyConfirmation::POPUP_ID);
    TapOnPopup("_buyButton");
    ASSERT_TRUE(RunUntil([&] { return questions.Current() != nullptr; }));
    questions.Answer(answer);
  }
  void SeeGoods() {
    ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
    ASSERT_TRUE(RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    }));
    _world->Step(5, 0.05f);
  }
  static int64_t Gems() {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Hardcash));
  }
};

TEST_F(PaymentJourneyTest, WhoPaysGetsGemsAndWhoDoesntKeepsHisMoney) {
  EnterStore();
  LeavePicture("StoreGems");
  const int64_t gems = Gems();
  for (const Answer answer : {IsDeclined, Cancels}) {
    ChooseToPay(answer);
    EXPECT_NE(SeePopup(PopupStoreError::POPUP_ID), "");
    TapOnPopup("_okButton");
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "once is enough";
    EXPECT_EQ(Gems(), gems);
  }
  ChooseToPay(Pays);
  SeeGoods();
  EXPECT_EQ(Gems(), gems + 250);
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  EXPECT_TRUE(PlatformStore::Unconfirmed().empty());
  // There is a gift. A scripted player closes it by himself.
  SeePopup(PopupFtciOffer::POPUP_ID);
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); }));

  ChooseToPay(AsksFirst);
  SeePopup(PopupStoreError::POPUP_ID);
  TapOnPopup("_okButton");
  _world->Step(5, 1);
  EXPECT_EQ(Gems(), gems + 250);
  // He needn't pay again meanwhile.
  TapPart(Card()->Owner(), "_buyButton");
  SeePopup(PopupBuyConfirmation::POPUP_ID);
  TapOnPopup("_buyButton");
  EXPECT_EQ(SeePopup(PopupStoreError::POPUP_ID), Localize("IDS_STORE_DEFERRED_TITLE"));
  EXPECT_FALSE(_world->Get<Engine::Device>().Questions.Current());
  TapOnPopup("_okButton");
  _world->Step(12, 5);
  SeeGoods();
  EXPECT_EQ(Gems(), gems + 500);
}

TEST_F(PaymentJourneyTest, WhoLacksGemsForCoinsIsOfferedThemAndReportedOnce) {
  EnterStore();
  const RecordedAnalytics reported;
  constexpr const char* TOO_DEAR = "store_coins_chest";
  const auto coins = [] {
    return ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Softcash));
  };
  const int64_t gems = Gems(), formerCoins = coins();
  const auto want = [&] {
    EventDelegate::OnScrollShop(ShopCategory::SoftCash);
    _world->Step(5, 0.05f);
    TapPart(Card(TOO_DEAR)->Owner(), "_buyButton");
    SeePopup(PopupBuyConfirmation::POPUP_ID);
    TapOnPopup("_buyButton");
    SeePopup(PopupUpSale::POPUP_ID);
    EXPECT_EQ(Gems(), gems);
  };
  const auto choice = [&](const char* result) {
    auto report = reported->Latest("choice_popup_closed");
    EXPECT_EQ(report["popup_name"], PopupBuyConfirmation::POPUP_ID);
    EXPECT_EQ(report["product_offered"], TOO_DEAR);
    EXPECT_EQ(report["result"], result);
    return reported->CountOf("choice_popup_closed");
  };
  want();
  LeavePicture("UpSaleOfGems");
  TapOnPopup("_closeButton");
  EXPECT_EQ(choice("No Purchase Attempt"), 1);
  want();
  TapOnPopup("_buyButton");
  SeeGoods();
  EXPECT_GT(Gems(), gems);
  EXPECT_EQ(choice("Purchase successful"), 2);
  EXPECT_EQ(coins(), formerCoins) << "he decides himself whether he still wants them";
}

TEST_F(PaymentJourneyTest, WhatWasPaidWhenTheGameEndedComesAtTheNextStart) {
  EnterStore();
  const int64_t gems = Gems();
  ChooseToPay(Pays);
  _world->Step();
  EXPECT_EQ(PlatformStore::Unconfirmed().size(), 1u);

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([] {
    return PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID);
  }));
  LeavePicture("PaidBefore");
  const auto text = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_description");
  EXPECT_EQ(text->Get<Engine::Text>()->GetText(), "You bought: Pouch of Gems.");
  TapOnPopup("_collectButton");
  ASSERT_TRUE(RunUntil([gems] { return Gems() == gems + 250; }));
  EXPECT_TRUE(RunUntil([] { return bool(PurchaseGifts::Save().Gift); }))
      << "his first purchase has brought one";

  EnterStore();
  EXPECT_EQ(Gems(), gems + 250) << "once";
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID));
}

TEST_F(PaymentJourneyTest, WhatWasOrderedInTheWebAwaitsThePlayer) {
  _world = std::make_unique<Engine::World>();
  Options options;
  options.Home = _device;
  options.Frames = 1;
  options.WebOrder = "store_gems_sack";
  Zal::StartGame(*_world, options);
  ASSERT_TRUE(RunUntil([] {
    return PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID);
  }));
  TapOnPopup("_collectButton");
  ASSERT_TRUE(RunUntil([] { return Gems() >= 1400; }));
}

TEST_F(PaymentJourneyTest, IncubatorsFromTheWebAreOpenedByThePlayer) {
  _world = std::make_unique<Engine::World>();
  Options options;
  options.Home = _device;
  options.Frames = 1;
  options.WebOrder = "store_rare_chest";
  Zal::StartGame(*_world, options);
  ASSERT_TRUE(RunUntil([] {
    return PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID);
  }));
  EXPECT_EQ(_world->FindAll<RewardCell>().size(), 1U) << "the incubator, without its contents";
  _world->Step(20, 0.05f);
  LeavePicture("IncubatorFromTheWeb");
  TapOnPopup("_collectButton");
  ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
  SeeGoods();
}

TEST_F(PaymentJourneyTest, APassFromTheWebIsOpenAtOnce) {
  _world = std::make_unique<Engine::World>();
  Options options;
  options.Home = _device, options.Frames = 1, options.Player = {.Level = 12},
  options.WebOrder = "pass_premium";
  Zal::StartGame(*_world, options);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  SeePopup(PopupMissedRewards::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("PassFromTheWeb");
  bool shines = false, hasShone = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::BattlePassCollectStartEvent, [&shines] { shines = true; });
  listeners.Add(EventDelegate::BattlePassCollectFinishEvent, [&hasShone] { hasShone = true; });
  TapOnPopup("_collectButton");
  ASSERT_TRUE(RunUntil([] { return BattlePassManager::Save().PlayerOwnsPass; }));
  if (!BattlePassManager::IsGainingExperience()) return;  // these are the season's last days
  ASSERT_TRUE(RunUntil([&shines] { return shines; }));
  _world->Step(10, 0.05f);
  LeavePicture("PassArrives");
  EXPECT_FALSE(hasShone) << "its card is on the way";
  ASSERT_TRUE(RunUntil([&hasShone] { return hasShone; }));
}

TEST_F(PaymentJourneyTest, ThePremiumPassOpensItsTrack) {
  EnterStore(UntilNextPassSeason());
  BattlePassManager::TellOfSeason();  // he has read that
  PopupManager::Instance().CloseAllPopup();
  BattlePassManager::OpenPass();
  _world->Step(20, 0.05f);
  TapOnPopup("_premiumButton");
  SeePopup(PopupPassTracks::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("PassOffered");
  TapOnPopup("_buyPremiumButton");
  ASSERT_TRUE(RunUntil([] { return BattlePassManager::Save().PlayerOwnsPass; }));
  SeeGoods();
  LeavePicture("PassBought");
}

}  // namespace
}  // namespace Zal
