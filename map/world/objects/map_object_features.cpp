#include "map/world/objects/map_object_features.h"

#include "map/world/objects/map_object_location.h"

namespace Zal {

using Engine::Ptr;
using Engine::SceneObject;

namespace {

void Execute(SceneObject& /*mapObject*/, IMapObjectFeature& /*feature*/, const std::string& /*featureId*/) {}

}  // namespace

void ExecuteFeatures(SceneObject& mapObject, const std::string& prefix,
                     const std::vector<Ptr<IMapObjectFeature>>& features) {
  const MapObjectLocation& location = *mapObject.Get<MapObjectLocation>();
  for (size_t i = 0; i < features.size(); i++) {
    if (!features[i]) continue;
    // The player's save knows the object's timers by it.
    const std::string featureId = prefix + location.EventId + location.LocationId() + std::to_string(i) +
                                  features[i]->GetTemporaryGuid();
    Execute(mapObject, *features[i], featureId);
  }
}

}  // namespace Zal
