// What the mascot says around a place of an isle, once each. Stories can be switched off; what explains something is
// said anyway, but on one isle only.
#pragma once
#include "engine/scene/routine.h"
#include "features/isles/isle.h"

namespace Zal {

struct IsleDialogs {
  // Ends when the player has listened; at once when there is nothing to say.
  static Engine::Routine Tell(std::string node, IsleNodeTrigger trigger);
  // The player has never been on the isle.
  static bool IsNew(const Isle& isle);
};

}  // namespace Zal
