// The line breaks while a player buys: he gets what he bought, and pays once.
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "session/player/resource_manager.h"
#include "store/purchases/platform_store.h"
#include "store/screens/store_item_ui_controller.h"
#include "tests/journeys/fixtures/days_fixture.h"

namespace Zal {
namespace {

class StoreLineTest : public DaysFixture {
 protected:
  void EnterStore() {
    Play();
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
    ASSERT_TRUE(RunUntil([this] { return Card("store_gems_pouch") != nullptr; }));
  }
  StoreItemUiController* Card(const std::string& guid) {
    for (const auto& card : _world->FindAll<StoreItemUiController>())
      if (card->Item()->Guid() == guid) return card.Get();
    return nullptr;
  }
  void Buy(const std::string& guid, ShopCategory category) {
    EventDelegate::OnScrollShop(category);
    _world->Step(5, 0.05f);
    TapPart(Card(guid)->Owner(), "_buyButton");
    SeePopup(PopupBuyConfirmation::POPUP_ID);
    ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapOnPopup("_buyButton"); }));
  }
  // What he has paid for has come, and he has read all about it.
  bool SeeGems(int64_t amount) {
    if (!RunUntil([] { return PlatformStore::UnderWay().empty(); })) return false;
    return ReadUntil([=] {
      return Has(SorvelResourceType::Hardcash) == amount && !PopupManager::Instance().IsPopupOpen() &&
             !RewardCollectController::Instance().IsUnderWay() && !UIManager::Instance().IsInputsAllBlocked();
    });
  }
  // He taps, and pays. The line breaks with this piece of what is said about it: the payment, its answer, the goods.
  void Pay(int pieces) {
    Engine::SystemQuestions& questions = _world->Get<Engine::Device>().Questions;
    questions.UsualAnswer = nullptr;
    EventDelegate::OnScrollShop(ShopCategory::HardCash);
    _world->Step(5, 0.05f);
    // What he has bought before may be told only now.
    ASSERT_TRUE(ReadUntil([this] { return Engine::WhatBlocksTap(*Card("store_gems_pouch")).empty(); }));
    TapPart(Card("store_gems_pouch")->Owner(), "_buyButton");
    SeePopup(PopupBuyConfirmation::POPUP_ID);
    TapOnPopup("_buyButton");
    ASSERT_TRUE(RunUntil([&] { return questions.Current() != nullptr; }));
    _line->PiecesUntilCut = pieces;
    questions.Answer(0);
    ASSERT_TRUE(RunUntil([this] { return _line->PiecesUntilCut == 0; }));
  }
  // How many events of a kind the collector has that say this.
  int CountCollected(const std::string& kind, const std::string& text = "") const {
    int count = 0;
    const Engine::Folder folder(_home.PathOf("server/persistent/backend/events"));
    for (const std::string& file : folder.List())
      for (const std::string& line : Orvex::Split(folder.Read(file), '\n'))
        count += Engine::Contains(line, "\"event\":\"" + kind + "\"") && Engine::Contains(line, text);
    return count;
  }
  static int64_t Has(SorvelResourceType type) {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(type));
  }
};

TEST_F(StoreLineTest, APurchaseIsFinishedOnceTheLineIsBack) {
  EnterStore();
  const int64_t coins = Has(SorvelResourceType::Softcash), darts = Has(SorvelResourceType::Dart);
  Buy("store_darts", ShopCategory::Gears);
  EXPECT_TRUE(SeeRewards());
  EXPECT_EQ(Has(SorvelResourceType::Softcash), coins - 100);
  EXPECT_EQ(Has(SorvelResourceType::Dart), darts + 60);
}

// On its way to the server, or back: he pays once, and gets it once.
TEST_F(StoreLineTest, APaymentBringsItsGoodsWhereverTheLineBreaks) {
  EnterStore();
  const int64_t before = Has(SorvelResourceType::Hardcash);
  int64_t gems = before;
  for (const int pieces : {1, 2, 3}) {
    ASSERT_NO_FATAL_FAILURE(Pay(pieces));
    ASSERT_TRUE(SeeGems(gems += 250)) << pieces;
  }
  for (const int pieces : {2, 3}) {
    ASSERT_NO_FATAL_FAILURE(Pay(pieces));
    EnterStore();  // the game was closed at once
    ASSERT_TRUE(SeeGems(gems += 250)) << pieces;
  }
  Play();
  EXPECT_EQ(Has(SorvelResourceType::Hardcash), gems);
  // Each payment is told once, with what it has brought.
  ASSERT_TRUE(RunUntil([this] { return CountCollected("Transaction") >= 5; }));
  EXPECT_EQ(CountCollected("Transaction"), 5);
  EXPECT_EQ(CountCollected("ItemAction", "BuyWithIAP"), 5);
  for (int64_t balance = before + 250; balance <= gems; balance += 250)
    EXPECT_EQ(CountCollected("ItemAction", "\"credits\":250,\"finalBalance\":" + std::to_string(balance)), 1)
        << balance;
}

}  // namespace
}  // namespace Zal
