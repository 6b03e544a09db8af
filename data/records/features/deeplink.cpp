#include "data/records/features/deeplink.h"

namespace Zal {

EnumerationNames NamesOf(DeeplinkLocation) {
  static constexpr auto NAMES = NumberedNames("none", "bm", "st", "l", "m", "so", "bc", "gt", "a", "gm", "i",
                                              "tm", "ac", "pp", "f", "r", "bp", "mis", "tour", "ed", "iot");
  return NAMES;
}

void StoreDeeplinkInfo::Describe(Fields& fields) {
  fields("ss", StoreSection);
  fields("siid", SpecifiedItemId);
}

}  // namespace Zal
