// For tests: a map over the game's own data, with places around the player, who can walk.
#pragma once
#include "engine/tasks/repeat_until.h"
#include "map/geo/map_projection.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/radar_cell.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

// A map without anything to see.
class PlainMapService : public MapServiceWrapperBase {
 public:
  using MapServiceWrapperBase::FromLatLngToVector3;
  Engine::Vector3 FromLatLngToVector3(double latitude, double longitude) const override {
    return _projection.ToScene({latitude, longitude});
  }
  OrvLatLng FromVector3ToLatLng(Engine::Vector3 position) const override {
    return _projection.ToPlace(position);
  }
  void SetOrigin(const OrvLatLng& origin) override { _projection = MapProjection(origin); }

 private:
  MapProjection _projection;
};

class SpawnMapFixture : public GamePopupFixture {
 protected:
  SpawnMapFixture() {
    Status().Level = 8;
    PlainMapService& service = _world.AddObject("Map service").Add<PlainMapService>();
    service.SetOrigin(HOME);
    _map.SetMapService(service);
    LocationManager::Instance().InitOrigin(HOME);
    LocationManager::Instance().SetCurrentPlayerPos({});
  }

  // So many places along a street to the east, in steps of this many metres.
  RadarCell::Places MakePlaces(int count, float step) {
    RadarCell::Places places;
    for (int i = 0; i < count; i++) {
      const OrvLatLng place = _map.MapService().FromVector3ToLatLng({float(i) * step, 0, 0});
      const auto location = PlayableLocationWrapper::CreateForCurrentSystem(
          "place" + std::to_string(i), place.Lat, place.Lng, 0, {"park"}, 0);
      places[location->PointId()] = location;
    }
    return places;
  }

  // Models come from their bundle.
  bool WaitForModel(const DinoPointController& point) {
    return Engine::RepeatUntil([&point] { return bool(point.Model()); }, [this] { _world.Step(0.1f); });
  }

  static constexpr OrvLatLng HOME{45.5, -73.55};
  RadarManager& _map = Engine::Instantiate(Engine::Template<RadarManager>());
};

}  // namespace Zal
