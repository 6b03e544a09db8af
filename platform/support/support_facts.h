// What the support desk is told of the player and his device, so that nobody has to ask him.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace Zal {

// Gathered anew each time. Empty for those of whom nothing may be told.
std::map<std::string, std::string> GatherSupportFacts();

// The place of the first amount that is greater, counted from 0, in whole dollars: "Tier 2".
std::string SpendingTier(int64_t cents, std::vector<int32_t> thresholds);

}  // namespace Zal
