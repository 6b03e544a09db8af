/*
 * Ties the fields of one fusion win to their data keys.
 */
#include "data/records/creatures/win_tier_table.h"

namespace Zal {

void WinTierTable::Describe(Fields& fields) {
  fields("amt", DnaAmount);
  fields("ods", OddsWeight);
  fields("vti", VfxTier);
}

}  // namespace Zal
