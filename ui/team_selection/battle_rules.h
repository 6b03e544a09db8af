// What a battle does to those who take part in it, in the player's words.
#pragma once
#include <string>
#include <vector>

#include "data/records/battles/pve_battle_data.h"

namespace Zal {

// A line each; none where creatures fight as they are.
std::vector<std::string> DescribeRules(const IPveBattleData& battle);

}  // namespace Zal
