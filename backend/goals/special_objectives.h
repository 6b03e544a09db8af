// What battles of the campaign and of the trial isles ask beyond a victory. The server judges it when they end.
#pragma once
#include "backend/battle/battle_ended.h"
#include "data/records/map/special_objective_requirement.h"

namespace Backend {

bool IsMet(Account& player, const Zal::SpecialObjectiveRequirementData& objective, const BattleEnded& battle);

}  // namespace Backend
