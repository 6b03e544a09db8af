// The small picture that says whom an ability meets: in battles of teams, there are several to choose from.
#pragma once
#include <string>

namespace Zal {

struct AbilityStaticData;

// A symbol's name. Red people are opponents, green ones the own side; rules have pictures of their own. Empty for an
// ability without behaviours.
std::string TargetingIconOf(const AbilityStaticData& ability);

}  // namespace Zal
