// Whether an effect takes hold of a creature: immunities, resistances, chance.
#pragma once
#include "backend/battle/battlefield.h"

namespace Backend {

// Puts the effect on its target. Answers what clients are to be told: the effect, or why there is none.
Engine::Ptr<Zal::BattleEffect> Apply(ActiveEffect effect, Battlefield& field);

// Takes away those that the function names, and answers them. Passives and the perks of a brawl stay.
std::vector<Engine::Ptr<Zal::BattleEffect>> Remove(Fighter& target,
                                                   const std::function<bool(const ActiveEffect&)>& isMeant);

}  // namespace Backend
