// What the creatures of a battle did in it, for missions and objectives that ask for more than a victory.
#pragma once
#include <vector>

#include "backend/battle/fighter.h"
#include "battle/model/ability_result.h"

namespace Backend {

struct AbilityUsed {
  const Fighter* By;
  const Zal::AbilityStaticData* Ability;
  Engine::Ptr<Zal::AbilityResult> Result;

  int32_t DamageTo(int32_t unitId) const;
  bool Killed(int32_t unitId) const;
};

struct CreatureSwapped {
  const Fighter* From;
  const Fighter* To;
};

struct BattleLog {
  std::vector<AbilityUsed> Abilities;
  std::vector<CreatureSwapped> Swaps;  // that were chosen
};

}  // namespace Backend
