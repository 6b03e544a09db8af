// Creatures as the rules of a battle let them fight: at a lower level, with fewer boosts, or not at all. The client shows
// them so, and the server has them fight so.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/battles/clamping_rules_data.h"

namespace Zal {

// A copy; none of a creature that may not take part. Without rules it is as the player owns it.
Ptr<Creature> ClampCreature(const Creature& creature, const Ptr<IClampingRulesData>& rules);
// Each of them, less those that may not take part.
std::vector<Ptr<Creature>> ClampCreatures(const std::vector<Ptr<Creature>>& creatures,
                                          const Ptr<IClampingRulesData>& rules);

// Such a copy has a lower level than the creature itself.
bool IsCreatureLevelClamped(const Creature& creature);

}  // namespace Zal
