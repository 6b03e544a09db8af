// What all tooltips about creatures say in the same way.
#pragma once
#include <string>

#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

// Creatures that the player hasn't met keep their names to themselves.
std::string NameForPlayer(const CreatureStaticData& species);

// How far one stat of a creature was raised.
struct RaisedStat {
  AepTierData::AttributeType Stat;
  int32_t BoostLevel = 0;
  int32_t PrestigeLevel = 0;
  bool IsBoostClamped = false;  // the rules of a battle don't count all of it
};
// The value in the colour of its boost, and with a crown when prestige raises it.
std::string TextOfRaised(const std::string& value, const RaisedStat& raised,
                         const CreatureStaticData& species);

}  // namespace Zal
