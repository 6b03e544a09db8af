#include "data/records/features/mission_section_type.h"

namespace Zal {

EnumerationNames NamesOf(MissionSectionType) {
  static constexpr Engine::EnumerationName NAMES[] = {{-1, "in"}, {0, "ot"}, {1, "ge"}, {2, "ba"},
                                                      {3, "ma"},  {4, "co"}, {5, "so"}, {6, "no"}};
  return NAMES;
}

}  // namespace Zal
