#include "core/setup/setup.h"

#include "commands/battle/replay_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/navigation/navigation_controller.h"

namespace Zal {

const Setup NAVIGATION([](Engine::World& world) {
  DefineManager<NavigationController>(world);
  DefineCommand<GetReplayList_Request>(world, {.WaitsForAnswer = true});
  DefineCommand<GetReplay_Request>(world, {.WaitsForAnswer = true});
});

}  // namespace Zal
