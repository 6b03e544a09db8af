// Keeps the map while the player is elsewhere, so that it is there again at once. Devices with little memory end it
// instead. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "map/world/gps/gps_component.h"
#include "map/world/radar_manager.h"
#include "map/world/render/map_creator.h"
#include "map/world/render/player_avatar.h"
#include "map/world/render/speed_warning.h"

namespace Zal {

// Everything that belongs to the map around the player.
class RadarMap : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  const MapCreatorRadar& Creator() const { return *_creator; }

 private:
  Engine::Ref<RadarManager> _radarManager;
  Engine::Ref<GpsComponent> _gps;
  Engine::Ref<GpsBatterySaveManager> _gpsProviders;
  Engine::Ref<PlayerAvatar> _avatar;
  Engine::Ref<MapCreatorRadar> _creator;
  Engine::Ref<SpeedWarning> _speedWarning;
};

class ResidentRadarService : public ComponentSingleton<ResidentRadarService> {
 public:
  // Makes it when it isn't there.
  void EnableMap(bool enable);
  // It is gone with the end of the frame. The next one is made after that.
  void DestroyMap();
  bool IsMapLeaving() const { return bool(_old); }
  // It has a place on earth, where things can be put.
  bool IsMapCreated() const { return _map && _map->Creator().IsMapCreated(); }
  // Everything within sight is drawn.
  bool IsMapComplete() const { return _map && _map->Creator().IsComplete(); }

 private:
  void OnCreated() override;
  static bool MayStay();

  Engine::Ref<RadarMap> _map;
  Engine::Ref<Engine::SceneObject> _old;
};

}  // namespace Zal
