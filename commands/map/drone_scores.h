// What the server remembers of the player's games with the drone: the best one with each species, the places that are
// empty until their next cycle, and how often he has played in live events, which may limit that.
#pragma once
#include "base/values/dictionary.h"
#include "commands/map/drone_messages.h"
#include "session/player/dino_rarity_daily_catch_cache.h"

namespace Zal {

// PlayerSave::Instance().Get<DroneScoreSave>()
class DroneScoreSave {
 public:
  using Scores = Orvex::Dictionary<std::string, int64_t>;  // by the species' GUID

  // 0 for one that he never played with, and while the server has switched scores off.
  int64_t GetScoreForCreature(const std::string& species) const;
  void UpdateCreatureHighScore(const std::string& species, int64_t highScore) {
    _scores[species] = highScore;
  }
  void ReplaceScores(Scores scores) { _scores = std::move(scores); }

 private:
  Scores _scores;
};

class GetDroneHighScores_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::unordered_map<std::string, int64_t>> HighScoresMap;
};
class GetDroneHighScores_Request : public SfcRequestFor<GetDroneHighScores_Response> {};

struct SpawnLocationLockTime {
  void Describe(Fields& fields);
  std::string SpawnLocation;
  int64_t LockTime = 0;  // until when the place is empty, in seconds since 1970
};

class DroneGetSpawnLocationLockTime_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::vector<SpawnLocationLockTime>> SpawnLocation_LockTime;
};
class DroneGetSpawnLocationLockTime_Request : public SfcRequestFor<DroneGetSpawnLocationLockTime_Response> {};

class GetDroneSessionLimit_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<DroneGameCounts> DroneSessionLimitMap;
  std::optional<int64_t> NbDroneEnd;
};
class GetDroneSessionLimit_Request : public SfcRequestFor<GetDroneSessionLimit_Response> {};

// How many creatures he caught today and this week, which limits what he meets.
class GetDinoRarityDailyCatch_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  DinoRarityDailyCatchCache::Catches DinoRarityDailyCatch, DinoRarityWeeklyCatch;
};
class GetDinoRarityDailyCatch_Request : public SfcRequestFor<GetDinoRarityDailyCatch_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<std::string> Latitude, Longitude;  // in degrees
};

// The player looks at a creature on the map, and has met it from now on.
class RadarDinoFocussed_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> DiscoverList;
};
class RadarDinoFocussed_Request : public CriticalRequest<RadarDinoFocussed_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
};

}  // namespace Zal
