// A game with the drone as the server follows it: it starts, and is either played to its end or left early. The server
// checks the start, and says so in a message of its own. What the client makes of the answers stands in map/drone.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"
#include "commands/map/spawn_location_info.h"
#include "data/records/achievements/drone_score.h"

namespace Zal {

using DroneGameCounts = std::unordered_map<std::string, int64_t>;  // games played, by live event

// --- The start

class DroneStart_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
};
class DroneStart_Request : public MomentaryRequest<DroneStart_Response> {
 public:
  void Describe(Fields& fields) override;
  static DroneStart_Request For(const SpawnLocationInfo& spawn);

  std::string CurrentSpawnType, LocationId, Types, Source, EventId, DinoGuid;
  int64_t S2CellLevel = 0, NumericId = 0, SeedNumber = 0, SpawnLife = 0, CreationTime = 0,
          DinoAgePercentage = 0;
  std::string Lat, Lng;
  std::string OriginalGooglePlaceId;
  int64_t OriginalGoogleProminence = 0;
  bool Bypass_Checks = false;  // developers play with any creature, wherever it stands
};

// Why the server lets a drone start, or doesn't.
struct DroneStartResult {
  static constexpr const char* VALID_DRONE = "ldr";
  static constexpr const char* ERROR_LOCATION_ID = "eli";
  static constexpr const char* ERROR_SPAWN_TYPE = "est";
  static constexpr const char* ERROR_BAD_DINO = "ebd";
  static constexpr const char* ERROR_INVALID_POINT = "eip";
  // For the log: a code without a name stands for itself.
  static std::string GetConst(const std::string& code);
};
class DroneStartVerified_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string AnswerConst;
};

// --- The end

class DroneCompleted_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
  bool SaveLockTime = false;  // the place is empty until its next cycle
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::vector<Ptr<Creature>> DiscoverList;
  bool IsNewDroneDino = false;
  std::optional<DroneGameCounts> DroneSessionLimit;
  std::optional<int64_t> NbDroneEnd;
  std::string CreatureId;
  std::optional<int64_t> DroneHighScore;
  int64_t TotalMissedResourceDarts = 0;  // of the darts in the totals
};
class DroneCompleted_Request
    : public OperationRequest<DroneCompleted_Response, CriticalRequest<DroneCompleted_Response>> {
 public:
  void Describe(Fields& fields) override;
  int64_t DnaAmount = 0;
  std::string SpawnLocation;
  int32_t LockTime = 0;  // in seconds since 1970
  int32_t CommonDartUsed = 0, PremiumDartUsed = 0;
  int32_t TargetMissCount = 0, TargetHitCount = 0, CenterHitCount = 0;
  std::string CreatureId, EventTrackingId, LocationType;
  std::optional<Zal::DroneScore> DroneScore;
  bool FromScent = false;
};

class DroneExited_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
  int64_t TotalMissedResourceDarts = 0;
};
class DroneExited_Request
    : public OperationRequest<DroneExited_Response, CriticalRequest<DroneExited_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::optional<int32_t> CommonDartUsed, PremiumDartUsed;
  std::optional<bool> IsDroneUnlimited;
};

// Totals may count darts that are yet to be taken with the rewards that brought them.
void LeaveOutMissedDarts(std::vector<TypeAmount>& totals, int64_t missedDarts);

}  // namespace Zal
