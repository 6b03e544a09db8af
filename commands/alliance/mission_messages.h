// The missions of the player's alliance: what its members reach together in a week, and what each of them gets for it. The
// server tells their state as a whole, in GuildMissionsChanged, asked or not.
#pragma once
#include <map>

#include "commands/rewards/reward_answer.h"

namespace Zal {

// One mission. Who has done how much is told by account.
struct GuildMissionTierItemProgress {
  void Describe(Fields& fields);
  int64_t TopContributor = 0;  // 0 for nobody yet
  int64_t TotalProgress = 0, PlayerProgress = 0;
  bool IsCollectedMissionReward = false;  // by the player, as all that is collected
  int32_t MissionIndex = 0;               // in the authored tier
  int32_t ObjectiveIndex = 0;             // in the authored mission
  std::string ObjectiveRewardGUID;
  std::map<std::string, int64_t> PlayersProgress;
};

struct GuildMissionTierProgress {
  void Describe(Fields& fields);
  std::string TierGuid;
  std::vector<GuildMissionTierItemProgress> ItemProgress;
  bool IsCompletedTier = false;
  bool IsUpgradedTier = false;  // the player has gone on to the next one
  bool IsCollectedTier = false;
  std::string IncubatorRewardGUID;
};

class GuildMissionTierTrackProgress {
 public:
  void Describe(Fields& fields);
  std::string TierTrackGuid;
  int64_t LastEarnedTime = 0;  // milliseconds since 1970
  std::vector<GuildMissionTierProgress> GuildMissionTierList;
};

class GuildMissionsChanged : public SfcServerEvent {
 public:
  // What the keys of tracks contain: of this week, and of the one before.
  static constexpr std::string_view CURRENT = "Cur", OLD = "Old";

  void Describe(Fields& fields) override;
  std::map<std::string, GuildMissionTierTrackProgress> Tracks;
  int64_t NextGenerationTime = 0;  // when the week ends
};

// Answered by GuildMissionsChanged.
class GetGuildMissionList_Response : public Command_Response_Results {};
class GetGuildMissionList_Request : public SfcRequestFor<GetGuildMissionList_Response> {
 public:
  void Describe(Fields& fields) override;
  bool GenerateNewGuildMission = false;  // for developers: the week ends now
};

// For a mission that is done, or with -1 for all of the tier that are.
class ClaimGuildMission_Response : public Reward_Response {};
class ClaimGuildMission_Request : public OperationRequest<ClaimGuildMission_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GuildMissionTierTrackKey, GuildMissionTierGuid;
  int32_t GuildMissionIndex = 0;
};

// All missions of a tier are done: the player goes on to the next one, and gets what he hasn't collected of them.
class ClaimGuildMissionTierUpgrade_Response : public Reward_Response {};
class ClaimGuildMissionTierUpgrade_Request : public OperationRequest<ClaimGuildMissionTierUpgrade_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GuildMissionTierTrackKey, GuildMissionTierGuid;
};

// The incubator of the highest tier that was reached, once the week is over.
class ClaimGuildMissionTier_Response : public Reward_Response {};
class ClaimGuildMissionTier_Request : public OperationRequest<ClaimGuildMissionTier_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GuildMissionTierTrackKey, GuildMissionTierTrackGUID;
};

// --- For developers

// All missions of a tier are done, or none; the player has its incubator, or not.
class SetGuildMissionTier_Response : public Command_Response_Results {};
class SetGuildMissionTier_Request : public SfcRequestFor<SetGuildMissionTier_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GuildMissionTierGuid;
  bool IsMissionTierCompleted = false, IsMissionTierRewardCollected = false;
};

// So much more of a mission is done, by the player; or less, by whomever.
class SetGuildMission_Response : public Command_Response_Results {};
class SetGuildMission_Request : public SfcRequestFor<SetGuildMission_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GuildMissionTierGuid;
  int32_t GuildMissionIndex = 0, Amount = 0;
};

}  // namespace Zal
