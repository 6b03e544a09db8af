// Puts objects on the map as their configurations say.
#pragma once
#include <functional>

#include "engine/scene/scene_object.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class MapObjectCache;
class RadarCell;

struct MapObjectFactory {
  // None when it failed. Comes at once when the object's model is loaded, else in a later frame.
  using OnMapObjectCreated = std::function<void(const Engine::Ref<Engine::SceneObject>& mapObject)>;

  // The event's id is empty for what is always there. The prefix tells objects apart that stand at one place.
  static void CreateMapObject(const Engine::Ptr<IMapObjectConfig>& config, const std::string& prefixId,
                              const Engine::Ptr<PlayableLocationWrapper>& locationEntry,
                              const Engine::Ref<Engine::SceneObject>& parent,
                              const Engine::Ptr<RadarCell>& radarCell, const std::string& eventId,
                              OnMapObjectCreated callback);

  // What the objects are made from. Lasts as long as the map's world.
  static MapObjectCache& Cache();
};

}  // namespace Zal
