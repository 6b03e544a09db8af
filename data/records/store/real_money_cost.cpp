#include "data/records/store/real_money_cost.h"

#include "base/values/text.h"
#include "data/framework/running_game.h"

namespace Zal {

EnumerationNames NamesOf(TrackingProductCategoryEnum) {
  static constexpr auto NAMES = NumberedNames("NotAvailable", "AutoRenewableSubscription", "Bundle",
                                              "Currency", "Pass", "ContextualOffer");
  return NAMES;
}

EnumerationNames NamesOf(TrackingProductSubCategoryEnum) {
  static constexpr auto NAMES = NumberedNames(
      "NotAvailable", "AutoRenewableSubscription", "Bundle", "BundleAep", "BundleCare", "BundleEmote",
      "BundleResources", "Currency", "CurrencySpecial", "GuaranteedDna", "LevelProgression", "Pass");
  return NAMES;
}

void RealMoneyCost::Describe(Fields& fields) {
  fields("pid", ProductId);
  fields("tc", TrackingCategory);
  fields("tsc", TrackingSubCategory);
  fields("tpn", TrackingPackName);
}

std::string RealMoneyCost::GetPriceText(const std::string& productId) {
  std::string price = RunningGame::Current().LocalizedPrice(productId);
  for (const auto& [sign, replacement] : {std::pair{"₴", "UAH"}, {"₡", "CRC"}, {"￥", "¥"}}) {
    price = Orvex::Replace(price, sign, replacement);
  }
  return price;
}

bool RealMoneyCost::IsValid() const {
  return RunningGame::Current().IsProductAvailable(ProductId) && PriceInCent > 0;
}

bool RealMoneyCost::CanBuy() const { return RunningGame::Current().CanMakePurchases() && IsValid(); }

}  // namespace Zal
