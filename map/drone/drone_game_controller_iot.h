// A hunt with the drone on a trial isle: not for DNA, but for the objectives of the isle's place.
//
//   const auto hunt = New<IsleDroneLaunch>();
//   hunt->Species = ..., hunt->Node = ...;
//   const std::optional<IsleDroneResult> result = co_await PlayIsleDrone(hunt);  // none for a player who left
#pragma once
#include "core/params/parameter_key.h"
#include "engine/tasks/task.h"
#include "map/drone/drone_game_controller_base.h"
#include "map/drone/drone_objectives.h"

namespace Zal {

// How it went. The server is told all but the last two.
struct IsleDroneResult {
  int64_t OperationUid = 0;
  int64_t DnaAmount = 0;
  int64_t DartsUsed = 0, PremiumDartsUsed = 0;  // the first counts the second, too
  int64_t HitCount = 0, DirectHitCount = 0;     // here as well
  int64_t ConsecutiveDirectHits = 0;            // the longest row
  std::vector<int64_t> DartsWhenMet;            // of each objective; 0 for one that isn't met
  bool AreObjectivesMet = false;
  bool IsRetrying = false;  // he wants to hunt again at once
};

struct IsleDroneLaunch : Engine::Object {
  Engine::Ptr<CreatureStaticData> Species;
  Engine::Ptr<DroneIsleNodeData> Node;
  std::string EventTrackingId, IsleId, NodeId;
  bool IsIsleHard = false;

  // The state's parameter that holds this.
  static constexpr Key<Engine::Ptr<IsleDroneLaunch>> PARAMETER = "IsleDroneLaunch";
  // Set by the game when it is over and the player has seen the result.
  Engine::TaskSource<std::optional<IsleDroneResult>> Played;
};

// Whoever launches it reports the result, and takes the player back to the isle.
Engine::Task<std::optional<IsleDroneResult>> PlayIsleDrone(Engine::Ptr<IsleDroneLaunch> launch);

class DroneGameControllerIot : public DroneGameControllerBase {
 public:
  const Engine::Ptr<IsleDroneLaunch>& Launch() const { return _launch; }

 private:
  void OnEnabled() override;
  void Init(const Engine::Ptr<IsleDroneLaunch>& launch);
  // As if the darts had been fired.
  void Win(int32_t dna, int32_t darts, int32_t hits, int32_t directHits, int32_t directHitsInARow);
  int32_t DartsFired() const override { return Drone().GetDartsFired() + _dartsOfCheat; }
  void UpdateObjectives() override;
  bool EndsWithAllDna() const override { return false; }
  bool AlwaysShowsResult() const override { return true; }
  void OnCompleted(End end) override;
  void RecordEnd() const;

  Engine::Ptr<IsleDroneLaunch> _launch;
  DroneObjectives _objectives;
  int32_t _dartsOfCheat = 0;
  int32_t _mostHits = 0;  // the last of them ends the hunt; 0 for any number
};

}  // namespace Zal
