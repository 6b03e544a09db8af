// The small picture that says whom an ability meets: in battles of teams, there are several to choose from.
#pragma once
#include <string>

namespace Zal {

struct AbilityStaticData;

// A symbol's name. Red ones are opponents, green ones the own side. Empty for an ability without behaviours.
std::string TargetingIconOf(const AbilityStaticData& ability);

}  // namespace Zal
