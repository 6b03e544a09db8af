// What missions of the campaign ask beyond a victory. The server judges it once the battle is won.
#pragma once
#include "backend/battle/battle_ended.h"
#include "data/records/map/special_objective_requirement.h"

namespace Backend {

bool IsMet(Account& player, const Zal::SpecialObjectiveRequirementData& objective, const BattleEnded& battle);

}  // namespace Backend
