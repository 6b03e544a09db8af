// Whether a creature's reactive passive acts: each has triggers, of which one must hold.
#pragma once
#include "backend/battle/ability_use.h"
#include "data/records/battles/passive_triggers.h"

namespace Backend {

// What has just happened. Nothing at the beginning and at the end of a turn.
struct Happening {
  const AbilityUse* Use = nullptr;
  const Fighter* Actor = nullptr;
};

bool Holds(const Zal::PassiveAbilityTriggerData& trigger, const Fighter& fighter, const Battlefield& field,
           const Happening& happening);

}  // namespace Backend
