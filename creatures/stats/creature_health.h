// What creatures have left of their health where wounds stay from one battle to the next: in tours and on trial isles.
// Client and server go by it alike.
#pragma once
#include "base/values/dictionary.h"
#include "data/records/creatures/creature_hp_state.h"
#include "data/records/creatures/creature_interface.h"

namespace Zal {

// By the species' GUIDs. Who isn't in it is healthy.
using CreatureHpStates = Orvex::Dictionary<std::string, CreatureHpState>;

struct CreatureHealth {
  int32_t Left = 0;
  int32_t Most = 0;

  // Who isn't dead has one point at least. None is a healthy one.
  static int32_t LeftOf(int32_t most, const CreatureHpState* state);
  static CreatureHealth Of(const ICreature& creature, const CreatureHpState* state);

  float Share() const { return Most > 0 ? static_cast<float>(Left) / static_cast<float>(Most) : 0; }
};

// Takes over how it is now, at so much health.
void KeepHealth(CreatureHpState& state, int32_t left, int32_t most);

}  // namespace Zal
