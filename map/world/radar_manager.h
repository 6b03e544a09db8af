// The map around the player. Main thread only.
#pragma once
#include "core/singleton/component_singleton.h"
#include "map/geo/map_service_wrapper_base.h"

namespace Zal {

class RadarManager : public ComponentSingleton<RadarManager> {
 public:
  void Describe(Engine::Fields& fields) override { fields("_rotationZone", _rotationZone); }

  // Whether the player sees the map.
  bool isMapActive() const { return _rotationZone && _rotationZone->IsActive(); }
  // Converts between places and positions in the scene.
  MapServiceWrapperBase& MapService() const { return *_mapService; }
  bool HasMapService() const { return static_cast<bool>(_mapService); }
  // Whatever draws the map brings it.
  void SetMapService(MapServiceWrapperBase& service) { _mapService = service; }

  // Where the player stands. Every part of the map asks here.
  const OrvLatLng& GetCurrentPlayerLatLng() const;
  // The position around which the map was loaded.
  void InitCurrentPosition(Engine::Vector3 position);

 private:
  // On it, fingers turn the map.
  Engine::Ref<Engine::SceneObject> _rotationZone;
  Engine::Ref<MapServiceWrapperBase> _mapService;
};

}  // namespace Zal
