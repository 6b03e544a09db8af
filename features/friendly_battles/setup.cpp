#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/friendly_battles/friendly_battles.h"

namespace Zal {

const Setup FRIENDLY_BATTLES([](Engine::World& world) { DefineManager<FriendlyBattles>(world); });

}  // namespace Zal
