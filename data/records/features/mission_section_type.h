// The sections of missions. They choose a mission's icon and how likely it is.
#pragma once
#include "data/framework/record.h"

namespace Zal {

enum class MissionSectionType { Invalid = -1, Other, General, Battle, Map, Collection, Social, None };
EnumerationNames NamesOf(MissionSectionType);

// The key of a section's name; empty for those that players don't see.
std::string_view GetLocIdForMissionType(MissionSectionType type);
// Its icon within a text.
std::string GetSpriteForMissionType(MissionSectionType type);

}  // namespace Zal
