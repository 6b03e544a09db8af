#include "core/setup/setup.h"

#include "creatures/sheet/lab/lab_camera.h"
#include "creatures/sheet/lab/lab_furniture.h"
#include "engine/scene/template.h"

namespace Zal {
namespace {

// What records of families and rarities name.
const Setup LABORATORY([](Engine::World& world) {
  Engine::Templates& templates = world.Get<Engine::Templates>();
  for (const auto& [name, elevation] :
       {std::pair("Low", 5.0f), std::pair("Level", 9.0f), std::pair("High", 14.0f)}) {
    for (const bool isForFusion : {false, true}) {
      templates.Define(std::string(isForFusion ? "FusionCamera" : "SheetCamera") + name,
                       [elevation = elevation, isForFusion](Engine::SceneObject& root) {
                         auto& camera = root.Add<LabCamera>();
                         camera.Elevation = elevation;
                         camera.TakesPartInFusion = isForFusion;
                       });
    }
  }
  templates.Define("SheetNodeGround", [](Engine::SceneObject& root) { root.Add<LabStand>(); });
  templates.Define("SheetNodeAir", [](Engine::SceneObject& root) {
    auto& stand = root.Add<LabStand>();
    stand.Height = 0.14f;
    stand.Sway = 0.06f;
  });
  for (const int32_t lamps : {3, 5, 7, 9}) {
    templates.Define("RarityPod" + std::to_string(lamps),
                     [lamps](Engine::SceneObject& root) { root.Add<RarityPod>().Lamps = lamps; });
  }
});

}  // namespace
}  // namespace Zal
