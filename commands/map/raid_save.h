// How often the player has fought and won each raid, which decides what the next victory brings.
#pragma once
#include <unordered_map>

#include "commands/framework/messages.h"
#include "data/records/forward.h"
#include "events/game_state.h"

namespace Zal {

struct RaidParticipation {
  void Describe(Fields& fields);
  int64_t TimeStamp = 0;  // of the last battle, in milliseconds since 1970
  int64_t VictoryCount = 0;
  int64_t BattleCount = 0;  // won or lost
  std::string RaidId;       // RaidData::GetRaidIdFromCurrentDay
};

// PlayerSave::Instance().Get<RaidSave>()
struct RaidSave {
  void Describe(Fields& fields);

  // A new one, which isn't kept, for a raid in which he never was.
  RaidParticipation GetRaidParticipation(const std::string& raidId) const;
  int64_t GetWinCount(const std::string& raidId) const { return GetRaidParticipation(raidId).VictoryCount; }
  Ptr<RewardData> GetNextReward(const std::string& raidId, const RaidData& raid) const;
  void AddWin(int64_t count, const std::string& raidId);
  void AddLoss(int64_t count, const std::string& raidId);

  std::unordered_map<std::string, RaidParticipation> Participations;  // by the raid's id
};

class RaidSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<RaidSave> Save;
};

class GetRaid_Response : public RaidSave_Response {};
class GetRaid_Request : public CriticalRequest<GetRaid_Response> {};
// What EditRaidSave can change.
struct EditRaidSaveCommandParameters {
  static constexpr const char* VICTORY_POINTS = "v";  // int64_t: how many more
};

// Developers win more often, or less.
class EditRaidSave_Response : public RaidSave_Response {};
class EditRaidSave_Request : public CriticalRequest<EditRaidSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string RaidId;
  std::string RaidGuid;
  int64_t Latitude = 0, Longitude = 0;  // of the player, as DataConstants::ToLong writes degrees
  Ptr<OrvexNet::GameServerMap> Modifications = New<OrvexNet::GameServerMap>();
};
}  // namespace Zal
