// How reports about a creature say which one it is.
#pragma once
#include "analytics/hub/properties.h"

namespace Zal {

// Of a species by its GUID, with the level of the player's own creature. Id and level are "na" where he has none.
Properties PropertiesOfCreature(const std::string& creatureId);

}  // namespace Zal
