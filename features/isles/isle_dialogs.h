// What the mascot says around a place of an isle, once each. Stories can be switched off; what explains something is said anyway,
// but on one isle only.
#pragma once
#include "commands/isles/isle_save.h"
#include "engine/scene/routine.h"

namespace Zal {

struct IsleDialogs {
  // Ends when the player has listened; at once when there is nothing to say.
  static Engine::Routine Tell(std::string node, IsleNodeTrigger trigger);
  // The player sees the isle for the first time.
  static bool IsArrival();
};

}  // namespace Zal
