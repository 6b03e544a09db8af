#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/node_map/node_map_land.h"
#include "features/node_map/node_map_scene_controller.h"

namespace Zal {

const Setup NODE_MAPS([](Engine::World& world) {
  for (const char* const scene : NodeMapLand::Scenes()) DefineScene<NodeMapSceneController>(world, scene);
});

}  // namespace Zal
