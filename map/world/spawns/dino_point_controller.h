// A place on the map where a creature shows up again and again. Which one that is follows from the place's id and the
// time, so that all players meet the same creature without asking the server, but for who has caught enough of it. Main
// thread only.
//
//   DinoPointFactory::CreateDinoPoint({.PointId = location->PointId(), .OriginalEntry = location, ...});
#pragma once
#include <optional>

#include "base/values/seeded_random.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/radar_bucket.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "map/geo/orv_lat_lng.h"
#include "map/geo/spawn_cycle.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class RadarDinoController;
struct DroneLaunch;

// What a place needs to know to bring forth creatures.
struct DinoPointPlan {
  uint64_t PointId = 0;
  std::string PlaceId;
  OrvLatLng CenterPoint;
  std::vector<std::string> PlaceTypes;
  uint64_t CellId = 0;           // of the cell that it belongs to
  Ptr<ISpawnData> SpawnData;     // without it, a creature stays for a day
  bool IsDinoPosOffset = false;  // creatures stand beside the place
  // Where large objects stand, on it or around it, seen from the place: creatures beside it keep away from them.
  std::vector<Engine::Vector3> Objects;
  // In seconds since 1970; without one, it follows from the place, and is 0 without SpawnData.
  std::optional<int32_t> CreationTime;
  Ptr<CreatureStaticData> ForcedDino;  // the only one that shows up here
  bool IsForced = false;               // by a developer
  std::string EventId;
  Ptr<Zal::RaidData> RaidData;
  SpawnSource Source = SpawnSource::Normal;
  Ptr<PlayableLocationWrapper> OriginalEntry;
  // Gets the drone that the player wants to send, instead of its being sent. He needs no darts then.
  std::function<void(const Ptr<DroneLaunch>&)> Launch;
};

class DinoPointController : public Engine::Component {
 public:
  void Begin(const DinoPointPlan& plan);

  const Ptr<SpawnLocationInfo>& LocationInfo() const { return _info; }
  const std::string& GetPlaceId() const { return _info->LocationId; }
  OrvLatLng CenterPoint() const { return {_info->OriginalEntry.Latitude, _info->OriginalEntry.Longitude}; }
  const Ptr<Zal::RaidData>& GetRaidData() const { return _raidData; }

  // --- The creature of this cycle, or none
  const Ptr<CreatureStaticData>& DinoStaticData() const { return _dinoStaticData; }
  int64_t GetNextSpawnCycleTime() const { return _cycle.End; }  // in seconds since 1970, like the others
  int64_t DinoDateOfDeath() const { return _cycle.DateOfDeath; }
  bool IsDead() const;
  bool IsDinoChosen() const { return bool(_dinoStaticData); }
  // The player has caught the creature here, and the place is still empty for him.
  bool IsCollected() const { return _isDinoCollected; }
  void SetIsDinoCollected();
  void DeSpawnDino();
  // A developer has changed LocationInfo: it brings the creature that stands there now, or draws one when there is none.
  void OnLocationEdited();
  // For the next creature only.
  void SetGuarenteedBucket(std::vector<GuaranteedBucket> buckets) { _guaranteedBuckets = std::move(buckets); }

  // --- Seen from the player
  bool IsInRange() const { return _isInRange; }
  float GetSqrDistance() const;
  // The model; none while the player is too far away.
  Engine::Ref<RadarDinoController> Model() const { return _model; }

  // --- A live event may allow only so many hunts for its creatures
  int32_t GetLimitHuntCap() const;  // 0 when there is no limit
  int32_t GetCurrentHuntAmount() const;
  // From the beginning when it allows none.
  bool IsHuntLimitReached() const;

  // Sends the drone to the creature, with so much left in its battery, if the player has the darts.
  void OnDinoClicked(int32_t batteryPercent);

 private:
  void OnFrame() override;
  void OnDestroyed() override { DeSpawnDino(); }

  void Execute();
  void CountTypes();
  // At this angle from the place, or at the next one where there is room.
  Engine::Vector3 PlaceBeside(float angle) const;
  void StartCycle(int64_t now);
  void SpawnDino();
  Ptr<CreatureStaticData> ChooseDino();
  std::string ChooseType();
  void UpdateRange();
  void SetInRange(bool isInRange);
  bool IsLayerActive() const;
  void LoadModel();
  void ShowModel(Engine::SceneObject& original);
  void RemoveModel();
  bool CanPayDarts() const;
  void CancelLaunch() const;
  static Engine::Task<> Launch(Engine::Ref<DinoPointController> self, Ptr<DroneLaunch> launch);

  Ptr<SpawnLocationInfo> _info;
  Ptr<CreatureStaticData> _forcedDino, _dinoStaticData;
  Ptr<Zal::RaidData> _raidData;
  std::vector<GuaranteedBucket> _guaranteedBuckets;
  int32_t _totalTypeWeight = 0;
  bool _isDinoPosOffset = false;
  std::vector<Engine::Vector3> _objects;
  std::function<void(const Ptr<DroneLaunch>&)> _launch;

  SpawnCycle _cycle;
  std::optional<Orvex::SeededRandom> _random;  // of the present cycle
  bool _containDino = false;                   // a creature has been looked for since the last one left
  bool _isDinoCollected = false;
  float _dinoRotation = 0;  // degrees
  Engine::Vector3 _dinoPos;

  bool _isInRange = false;
  Engine::Ptr<CreatureStaticData> _speciesToLoad;  // whose model is awaited
  double _sleepUntilTime = 0;
  Engine::Ref<RadarDinoController> _model;
};

struct DinoPointFactory {
  // Under the map's creatures. Throws ArgumentError without a place.
  static DinoPointController& CreateDinoPoint(DinoPointPlan plan);
  // Those for which there are creatures, each once.
  static std::vector<std::string> GetSuportedSpawnTypeList(const std::vector<std::string>& types);
};

}  // namespace Zal
