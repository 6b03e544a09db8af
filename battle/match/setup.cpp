#include "core/setup/setup.h"

#include "battle/match/match_controller.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup MATCH([](Engine::World& world) { DefineManager<MatchController>(world); });

}  // namespace Zal
