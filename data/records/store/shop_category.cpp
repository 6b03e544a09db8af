#include "data/records/store/shop_category.h"

namespace Zal {

EnumerationNames NamesOf(ShopCategory) {
  static constexpr auto NAMES =
      NumberedNames("top", "so", "inc", "hc", "sc", "aep", "gear", "aeptoken", "brawl", "ftci");
  return NAMES;
}

}  // namespace Zal
