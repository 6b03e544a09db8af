// Asks the player what to do with an incubator from a battle: to start it, or to open it now for a price. The row hears his
// answer by the events RequestIncubatorUnlock and RequestIncubatorOpen.
#pragma once
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "engine/tasks/task.h"

namespace Zal {

struct IncubatorOffer {
  static void Open(int32_t slot, const BattleIncubator& incubator);
  // An advertisement is worth while. In the last seconds it would take longer than the wait.
  static bool CanWatch(int64_t secondsLeft);
  // Towards the end, an advertisement opens it; before, it shortens the time.
  static Engine::Task<> Watch(int64_t id);
  // Opens it on the server. Until the answer is there, the player can't tap anything.
  static Engine::Task<> Take(OpenBattleIncubator_Request request);
};

}  // namespace Zal
