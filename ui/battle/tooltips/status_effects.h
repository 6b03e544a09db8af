// The effects on a creature of the battle, as its player reads them.
#pragma once
#include "battle/match/unit.h"

namespace Zal {

// Those that last, the most important first, without what the creature always has by its abilities. Of some kinds only
// the longest counts, and equal buffs that add up are one, which says how many it stands for.
std::vector<Ptr<BattleEffectDuration>> GetShownEffects(const std::vector<Ptr<BattleEffect>>& effects);

// A picture within a text.
std::string SymbolOf(const BattleEffect& effect);
// "Stunned  Can't act for 2 turns." after its symbol, the name in the colour of what it does to the creature.
std::string DescribeEffect(const BattleEffectDuration& effect);

}  // namespace Zal
