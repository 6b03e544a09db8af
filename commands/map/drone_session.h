// A game with the drone as the server follows it: it starts, and is either played to its end or left early. The server
// checks the start, and says so in a message of its own.
//
//   const auto answer = EventDelegate::OnExecuteCommandAsync<DroneCompleted_Response>(CommandIds::DRONE_COMPLETED, bag);
//
// Its arguments are those of GeoInputCommandParameters. These commands go by their ids, as all did at first: a new one is
// defined as define_command.h says. What an answer brings is in the player's state before anybody hears of it, but for the
// rewards: the caller shows those.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"
#include "commands/map/spawn_location_info.h"
#include "data/records/achievements/drone_score.h"
#include "events/game_state.h"

namespace Zal {

using DroneSessionLimits = std::unordered_map<std::string, int64_t>;  // by live event

// --- The start

class DroneStart_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
};
class DroneStart_Request : public SfcRequestFor<DroneStart_Response> {
 public:
  void Describe(Fields& fields) override;
  DroneStart_Request& With(const SpawnLocationInfo& spawn);

  int64_t OperationUID = 0;
  std::string CurrentSpawnType, LocationId, Types, Source, EventId, DinoGuid;
  int64_t S2CellLevel = 0, NumericId = 0, SeedNumber = 0, SpawnLife = 0, CreationTime = 0,
          DinoAgePercentage = 0;
  std::string Lat, Lng;
  std::string OriginalGooglePlaceId;
  int64_t OriginalGoogleProminence = 0;
  bool Bypass_Checks = false;  // developers play with any creature, wherever it stands
};
class DroneStart_Dispatcher : public NetworkCommand<DroneStart_Request> {
 public:
  explicit DroneStart_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::DRONE_START) {}

 protected:
  void Fill(DroneStart_Request& request) override;
  void CommandCallBack(const Ptr<DroneStart_Response>& response) override;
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
  static inline std::string Last;  // for developers
};
class DroneStartVerified_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string AnswerConst;
};
// A refusal means that the client knows other places than the server: the map loads them anew, once while the game
// runs.
class DroneStartVerified_Dispatcher : public PushedCommand<DroneStartVerified_Response> {
 public:
  explicit DroneStartVerified_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::DRONE_START_VERIFIED) {}

 protected:
  void CommandCallBack(const Ptr<DroneStartVerified_Response>& event) override;

 private:
  bool _hasReloadedMap = false;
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
  std::optional<DroneSessionLimits> DroneSessionLimit;
  std::optional<int64_t> NbDroneEnd;
  std::string CreatureId;
  std::optional<int64_t> DroneHighScore;
  int64_t TotalMissedResourceDarts = 0;  // of the darts in the totals
};
class DroneCompleted_Request : public CriticalRequest<DroneCompleted_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  int64_t DnaAmount = 0;
  std::string SpawnLocation;
  int32_t LockTime = 0;  // in seconds since 1970
  int32_t CommonDartUsed = 0, PremiumDartUsed = 0;
  int32_t TargetMissCount = 0, TargetHitCount = 0, CenterHitCount = 0;
  std::string CreatureId, EventTrackingId, LocationType;
  std::optional<Zal::DroneScore> DroneScore;
  bool FromScent = false;
};
class DroneCompleted_Dispatcher : public NetworkCommand<DroneCompleted_Request> {
 public:
  explicit DroneCompleted_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::DRONE_COMPLETED,
                       {.Repeated = RepeatedAnswers::HandleWhilePlaying}) {}

 protected:
  void Fill(DroneCompleted_Request& request) override;
  void CommandCallBack(const Ptr<DroneCompleted_Response>& response) override;
};

class DroneExited_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
  int64_t TotalMissedResourceDarts = 0;
};
class DroneExited_Request : public CriticalRequest<DroneExited_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::optional<int32_t> CommonDartUsed, PremiumDartUsed;
  std::optional<bool> IsDroneUnlimited;
};
// Ends with EventDelegate::DroneExited.
class DroneExited_Dispatcher : public NetworkCommand<DroneExited_Request> {
 public:
  explicit DroneExited_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::DRONE_EXITED, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void Fill(DroneExited_Request& request) override;
  void CommandCallBack(const Ptr<DroneExited_Response>& response) override;
};

// Totals may count darts that are yet to be taken with the rewards that brought them.
void LeaveOutMissedDarts(std::vector<TypeAmount>& totals, int64_t missedDarts);

}  // namespace Zal
