// The hub of the map around the player: the ground's coordinates, the objects under which creatures and things
// on the map hang, how far the player sees and reaches, and whether the map hears touches. Main thread only.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/map/radar_setting.h"
#include "engine/interface/rect_transform.h"
#include "map/geo/map_service_wrapper_base.h"
#include "map/world/radar_sound_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

class RadarManager : public ComponentSingleton<RadarManager> {
 public:
  void Describe(Engine::Fields& fields) override;

  // Whether the player sees the map.
  bool isMapActive() const {
    return Owner().IsActive() && (!_rotationZone || _rotationZone->Owner().IsActive());
  }
  // Whether the first finger is on the part of the screen that belongs to the map.
  bool isOnTheMap() const;
  // On it, fingers turn the map. The map's interface brings it; until then, the map hears no fingers.
  void SetRotationZone(Engine::RectTransform& zone) { _rotationZone = zone; }

  // --- Touches. Creatures and things on the map hear of none while the map isn't clickable.
  static inline bool IsClickable = true;
  // The bars at the top and the bottom of the screen are blocked and freed with the map. So they are while the player
  // looks closely at something on it.
  void SetRadarInputsBlocked(bool isBlocked);
  // A creature whose time has ended stays a little longer while he does so. The server lets him hunt it for a minute.
  static bool StaysInView(int64_t end, int64_t now);

  // --- Where things are
  // Converts between places on earth and positions in the scene.
  MapServiceWrapperBase& MapService() const { return *_mapService; }
  bool HasMapService() const { return static_cast<bool>(_mapService); }
  // Whatever draws the map brings it.
  void SetMapService(MapServiceWrapperBase& service) { _mapService = service; }
  // Where the player stands. Every part of the map asks here.
  const OrvLatLng& GetCurrentPlayerLatLng() const;
  // The position around which the map was loaded.
  void InitCurrentPosition(Engine::Vector3 position);
  Engine::SceneObject& MapObjectAnchor() const { return *_mapObjectAnchor; }
  Engine::SceneObject& DinoAnchor() const { return *_dinoAnchor; }

  // --- How far the player sees and reaches: squared distances in the scene. All are 0 without settings.
  float MapObjectShortRangeMaxDistanceSq() const { return _mapObjectShortRangeMaxDistanceSq; }
  float MapObjectLongRangeMaxDistanceSq() const { return _mapObjectLongRangeMaxDistanceSq; }
  float MapObjectVipLongRangeMaxDistanceSq() const { return _mapObjectVipLongRangeMaxDistanceSq; }
  float MapObjectVisibleRangeMaxDistanceSq() const { return _supplyDropLongVisibleRangeSq; }
  // What is farther away looks at its distance only every so many seconds.
  float SleepModeDistanceSq() const { return _sleepModeDistanceSq; }
  float SleepModeTime() const { return _sleepModeTime; }
  using RarityRanges = Orvex::Dictionary<Ptr<RarityStaticData>, RarityRadarRange>;
  const RarityRanges& RadarRangeRarityDict() const { return _radarRangeRarityDict; }
  static bool SupplyDropVibration();
  static float MinimumDistanceBetweenLocation();  // metres

  RadarSoundManager& SoundManager() const { return *_soundManager; }

 private:
  void OnCreated() override;
  void ReadSettings(const RadarSetting& settings);

  Engine::Ref<MapServiceWrapperBase> _mapService;
  Engine::Ref<RadarSoundManager> _soundManager;
  Engine::Ref<Engine::SceneObject> _mapObjectAnchor, _dinoAnchor;
  Engine::Ref<Engine::RectTransform> _rotationZone;

  float _sleepModeDistance = 65, _sleepModeTime = 1.5f;
  float _sleepModeDistanceSq = 0;
  float _mapObjectShortRangeMaxDistanceSq = 0;
  float _mapObjectLongRangeMaxDistanceSq = 0;
  float _mapObjectVipLongRangeMaxDistanceSq = 0;
  float _supplyDropLongVisibleRangeSq = 0;
  RarityRanges _radarRangeRarityDict;
  InputBlock _bars;
};

}  // namespace Zal
