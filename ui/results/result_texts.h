// What a battle meant for what it belonged to: the words between its score and its rewards.
#pragma once
#include "data/records/forward.h"
#include "ui/results/battle_result.h"

namespace Zal {

// What stands beside them.
struct ShownResult {
  int64_t Crests = 0;  // so far, while they are counted up
  bool IsHighScore = false;
  bool HasMission = false;  // which has advice of its own
};
std::string DescribeResult(const BattleResult& result, const ShownResult& shown);

// None after other battles.
Ptr<RaidData> RaidOf(const BattleResult& result);

}  // namespace Zal
