#include "data/records/configuration/layout_pattern_data.h"

namespace Zal {

void LayoutPatternData::Describe(Fields& fields) {
  fields("lpdt", LayoutPatternType);
  fields("lpal", AutomaticLayout);
  fields("lpto", TopOffset);
  fields("lpbo", BottomOffset);
  fields("lplo", LeftOffset);
  fields("lpro", RightOffset);
  fields("lpddl", Devices);
}

}  // namespace Zal
