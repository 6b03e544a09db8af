#include "store/purchases/offered_choice.h"

#include "analytics/hub/recorded_analytics.h"
#include "store/catalogue/store_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class OfferedChoiceTest : public GamePopupFixture {};

TEST_F(OfferedChoiceTest, AnalyticsHearsWhetherAnOfferWasTaken) {
  const RecordedAnalytics reported;
  struct Case {
    const char* Guid;
    std::optional<ErrorStore> Outcome;
    const char *Result, *Converted, *Paid;
  };
  const Case cases[] = {
      {"store_coins_pouch", std::nullopt, "No Purchase Attempt", "False", "na"},
      {"store_coins_pouch", ErrorStore::None, "Purchase successful", "True", "in_game_currency"},
      {"store_gems_pouch", ErrorStore::None, "Purchase successful", "True", "real_money"},
      {"store_gems_pouch", ErrorStore::Failed, "Fenrix.StoreManager.ErrorStore : Failed", "False", "na"}};
  for (const auto& [guid, outcome, result, converted, paid] : cases) {
    ReportChoice({.Popup = "PopupUpsale", .Item = StoreItemObject::Find(guid)}, outcome);
    auto report = reported->Latest("choice_popup_closed");
    EXPECT_EQ(report["product_offered"], guid);
    EXPECT_EQ(report["result"], result);
    EXPECT_EQ(report["converted"], converted) << result;
    EXPECT_EQ(report["transaction_type"], paid) << result;
  }
  ReportChoice({.Popup = "PopupUpsale", .Item = StoreItemObject::Find("store_gems_pouch")},
               ErrorStore::Failed, "", New<PurchaseError>(PurchaseErrorReason::PaymentDeclined));
  EXPECT_EQ(reported->Latest("choice_popup_closed")["result"],
            "Fenrix.PurchaseErrorReason : PaymentDeclined");
}

}  // namespace
}  // namespace Zal
