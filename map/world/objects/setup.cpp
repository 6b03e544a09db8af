#include "core/setup/setup.h"

#include "engine/scene/template.h"
#include "map/world/map_parts.h"
#include "map/world/objects/map_object_out_of_range.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/objects/supply_drop_models.h"
#include "ui/widgets/drag_speed.h"

namespace Zal {

const Setup MAP_OBJECTS([](Engine::World& world) {
  auto& templates = world.Get<Engine::Templates>();
  templates.Define<SDController>("SupplyDrop");
  templates.Define<PvEMapObjectController>("StrikeTower");
  templates.Define("CreatureDen", [](Engine::SceneObject& den) {
    den.Add<Engine::MeshRenderer>().Mesh = SupplyDropModels::Den();
  });
  templates.Define<MapObjectOutOfRangeController>("FarPartner");
  DefineMapPart<MapObjectUpdater>(world);
  DefineMapPart<OutOfRangeMarkers>(world);
  DefineMapPart<DragSpeed>(world);
  templates.Define<SDFocusController>(SDFocusController::TEMPLATE);
});

}  // namespace Zal
