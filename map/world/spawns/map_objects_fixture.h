// For tests of what stands on the map: the game's data, and a flat map on which the player is put anywhere.
#pragma once
#include "engine/device/device.h"
#include "engine/tasks/repeat_until.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/location_manager.h"
#include "map/world/objects/map_object_controller_base.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/map_object_factory.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

using Engine::Ref;

class MapObjectsFixture : public GamePopupFixture {
 protected:
  struct FlatMap : MapServiceWrapperBase {
    Engine::Vector3 FromLatLngToVector3(double latitude, double longitude) const override {
      return {float(longitude * 1000), 0, float(latitude * 1000)};
    }
    OrvLatLng FromVector3ToLatLng(Engine::Vector3 position) const override {
      return {position.Z / 1000, position.X / 1000};
    }
    void SetOrigin(const OrvLatLng&) override {}
  };

  MapObjectsFixture() {
    Status().Level = 10;
    for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
      _world.Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
    _world.AddObject("Updater").Add<MapObjectUpdater>();
    RadarManager& radar = Engine::Instantiate(Engine::Template<RadarManager>());
    radar.SetMapService(_world.AddObject("Map").Add<FlatMap>());
    _world.Step();
    radar.MapObjectAnchor().SetPosition({});
    _world.Step();
  }
  template <class Controller>
  Ref<Controller> MakeObject(const std::string& configuration, const std::string& placeId = "fountain") {
    return MakeObject(DataManager::Instance().GetMapObjectConfig(configuration), placeId)->Get<Controller>();
  }
  Ref<Engine::SceneObject> MakeObject(const Engine::Ptr<IMapObjectConfig>& config,
                                      const std::string& placeId = "fountain") {
    const auto place = PlayableLocationWrapper::CreateForCurrentSystem(placeId, 0, 0, 0, {"park"}, 1);
    Ref<Engine::SceneObject> made;
    MapObjectFactory::CreateMapObject(config, "", place, RadarManager::Instance().MapObjectAnchor(), nullptr,
                                      "",
                                      [&](const Ref<Engine::SceneObject>& mapObject) { made = mapObject; });
    Engine::RepeatUntil([&] { return bool(made); }, [&] { _world.Step(); });
    return made;
  }
  Distance::Value StateAt(const MapObjectControllerBase& mapObject, float metres) {
    LocationManager::Instance().SetCurrentPlayerPos({metres, 0, 0});
    _world.Step(12, 0.3f);
    return mapObject.GetDistanceState();
  }
};

}  // namespace Zal
