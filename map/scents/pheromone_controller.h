// Draws creatures near the player as long as a scent works: in each of its cycles a group of them, around where the
// player is then. After a restart, the same group is there again. Main thread only.
#pragma once
#include "commands/map/pheromones.h"
#include "data/records/map/pheromone_data.h"
#include "map/world/spawns/dino_point_controller.h"

namespace Zal {

class PheromoneController : public Engine::Component {
 public:
  // Where creatures of a group stand, around its middle: near enough to be seen from there.
  static const std::vector<Engine::Vector3> PLACES;

  // With the scent that works at the moment.
  void Init(const PheromoneSave& active, const Ptr<PheromoneData>& data);

  // The start of the cycle in which the time lies. Both are in seconds.
  static int32_t CycleAt(int32_t now, int32_t activationTime, int32_t spawnRate);
  // For a player who has gone so many metres since the last group; none when the data says nothing about it.
  static std::optional<int32_t> CountAt(double distance, const PheromoneData& data);

 private:
  void OnFrame() override;
  void OnDestroyed() override { Despawn(); }

  void UpdateData(int32_t now);
  void Spawn();
  void Despawn();
  std::vector<std::string> TypesAt(const OrvLatLng& place);
  void AddPoint(int32_t index, const OrvLatLng& place, const std::vector<std::string>& types);

  Ptr<PheromoneData> _data;
  PheromoneSave _state;  // with the present group
  OrvLatLng _spawnPosition;
  int32_t _nextSpawnTime = INT32_MIN;  // from 2038 on, times are below 0
  bool _hasSpawnGuarenteed = false;
  std::vector<Engine::Ref<DinoPointController>> _dinosPoints;
};

}  // namespace Zal
