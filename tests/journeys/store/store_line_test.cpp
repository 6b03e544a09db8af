// The line breaks while a player buys: he gets what he bought, and pays once.
#include "events/shell_events.h"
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

}  // namespace
}  // namespace Zal
