/*
 * Gives each place its short name by position, so the names must stay in the enumeration's order:
 * "gt" is at 6, as Guild is.
 */
#include "data/records/social/news_deeplink_location.h"

namespace Zal {

EnumerationNames NamesOf(NewsDeeplinkLocation) {
  static constexpr auto NAMES = NumberedNames("bm", "st", "l", "m", "so", "bc", "gt", "a", "gm", "i", "tm",
                                              "ac", "pp", "f", "r", "bp", "mis", "tour", "ed", "iot");
  return NAMES;
}

}  // namespace Zal
