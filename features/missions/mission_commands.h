// The commands around missions: what the player has to do, what he has done of it, and what he gets for it.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"
#include "commands/player/type_amount.h"
#include "features/missions/mission_v2_save.h"

namespace Zal {

// The names under which a caller passes the arguments of a command, and under which the Fill
// methods look them up. The messages use the same strings as keys but spell them out in Describe,
// so a change here doesn't reach them.
struct MissionV2CommandParameters {
  static constexpr const char* MISSION_GUID = "mguid";  // all std::string
  // Read for a single claim, a bonus and a reroll alike.
  static constexpr const char* TIME_PERIOD_GUID = "tpguid";
  static constexpr const char* TRACKING_ID = "tid";  // of a live event's mission
};

// Ends with EventDelegate::MissionV2SaveRetrieved.
class GetMissionV2Save_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  // Empty when the response brings none. The stored save then stays, while listeners of the event
  // receive an empty one.
  std::optional<MissionV2Save> Save;
};
// Has no fields of its own, so its dispatcher needs no Fill.
class GetMissionV2Save_Request : public SfcRequestFor<GetMissionV2Save_Response> {};
class GetMissionV2Save_Dispatcher : public NetworkCommand<GetMissionV2Save_Request> {
 public:
  explicit GetMissionV2Save_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_MISSIONV2_SAVE) {}

 protected:
  // Fires the event after a failure too, so whoever waits for the save always gets an answer once
  // this is called.
  void CommandCallBack(const Ptr<GetMissionV2Save_Response>& response) override;
};

// Pushed: the player has come further. EventDelegate::MissionsV2Updated.
class UpdateMissionV2_Response : public OrvexNet::SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::map<std::string, MissionV2TimePeriodProgress>
      ModifiedTimePeriodMissions;  // with the changed missions only
  // Handed to the save's Update together with the periods above, in one call, before anyone hears
  // of the change.
  MissionsByGuid ModifiedGlimraMissions;
};
// The server starts this one, so there is no request to fill.
class UpdateMissionV2_Dispatcher : public PushedCommand<UpdateMissionV2_Response> {
 public:
  explicit UpdateMissionV2_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_MISSIONV2) {}

 protected:
  // Doesn't ask for success as the other callbacks do, since a pushed event carries no result.
  void CommandCallBack(const Ptr<UpdateMissionV2_Response>& event) override;
};

// What all three claims answer.
class MissionRewards_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  // As the server sends them; RewardFactory makes rewards of them when a claim has succeeded.
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  // Empty when there is none; otherwise it travels with the collected rewards.
  std::string MissedRewardId;
  std::vector<Ptr<Creature>> Creatures;  // that the player meets for the first time
};

// Ends with EventDelegate::MissionV2Claimed, or with MissionV2ClaimFailed, like the next two.
class ClaimMissionV2Reward_Response : public MissionRewards_Response {
 public:
  void Describe(Fields& fields) override;
  // When MissionGuid is empty, TrackingId names the mission instead.
  std::string TimePeriodGuid, MissionGuid, TrackingId;
  // Takes the place of the saved progress; when empty, the saved one stays.
  std::optional<MissionV2Progress> MissionProgress;
};
class ClaimMissionV2Reward_Request : public SfcRequestFor<ClaimMissionV2Reward_Response> {
 public:
  void Describe(Fields& fields) override;
  // Filled from the arguments of the same names; those not given are empty.
  std::string TimePeriodGuid, MissionGuid, TrackingId;
};
class ClaimMissionV2Reward_Dispatcher : public NetworkCommand<ClaimMissionV2Reward_Request> {
 public:
  explicit ClaimMissionV2Reward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CLAIM_MISSIONV2_REWARD) {}

 protected:
  void Fill(ClaimMissionV2Reward_Request& request) override;
  // Announces a failure with its own event, so a caller has to listen for both outcomes.
  void CommandCallBack(const Ptr<ClaimMissionV2Reward_Response>& response) override;
};

// For enough missions of a period. Ends with EventDelegate::MissionV2BonusClaimedEvent.
class ClaimMissionV2BonusReward_Response : public MissionRewards_Response {
 public:
  void Describe(Fields& fields) override;
  // Copied into the period as it is, so a response that leaves the field out marks the bonus as
  // not claimed.
  bool IsBonusCollected = false;
  std::string TimePeriodGuid;
};
class ClaimMissionV2BonusReward_Request : public SfcRequestFor<ClaimMissionV2BonusReward_Response> {
 public:
  void Describe(Fields& fields) override;
  // The message can't do without it, as nothing else tells which bonus is claimed.
  std::string TimePeriodGuid;
};
class ClaimMissionV2BonusReward_Dispatcher : public NetworkCommand<ClaimMissionV2BonusReward_Request> {
 public:
  explicit ClaimMissionV2BonusReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CLAIM_MISSIONV2_BONUS) {}

 protected:
  void Fill(ClaimMissionV2BonusReward_Request& request) override;
  void CommandCallBack(const Ptr<ClaimMissionV2BonusReward_Response>& response) override;
};

// Everything that is ready. Ends with EventDelegate::MissionV2AllRewardClaimed.
class ClaimMissionV2AllRewards_Response : public MissionRewards_Response {
 public:
  void Describe(Fields& fields) override;
  // A whole save rather than single missions, since one such claim can change many of them.
  // Without it, the stored save stays as it is.
  std::optional<MissionV2Save> Save;
};
// Names no mission or period, so there is nothing to fill in.
class ClaimMissionV2AllRewards_Request : public SfcRequestFor<ClaimMissionV2AllRewards_Response> {};
class ClaimMissionV2AllRewards_Dispatcher : public NetworkCommand<ClaimMissionV2AllRewards_Request> {
 public:
  explicit ClaimMissionV2AllRewards_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CLAIM_MISSIONV2_ALL_REWARDS) {}

 protected:
  // Fires MissionV2SaveRetrieved after the claim's own event, so that views which show the save
  // are renewed as well.
  void CommandCallBack(const Ptr<ClaimMissionV2AllRewards_Response>& response) override;
};

// Another mission in place of one. Ends with EventDelegate::MissionV2Rerolled.
class RerollMissionV2_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<MissionV2Save> Save;
  // Empty when the reroll was free. Otherwise the values are passed on as they are, without any
  // sum being worked out here.
  std::vector<TypeAmount> NewResourcesValues;
  std::string MissionTimePeriod, MissionBeenRerolled;
};
class RerollMissionV2_Request : public SfcRequestFor<RerollMissionV2_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TimePeriodGuid, MissionGuid;
  // Stays 0 only until Fill sets it, and is always part of the message, while the two guids are
  // optional.
  int64_t OperationUID = 0;
};
class RerollMissionV2_Dispatcher : public NetworkCommand<RerollMissionV2_Request> {
 public:
  explicit RerollMissionV2_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::REROLL_MISSIONV2) {}

 protected:
  void Fill(RerollMissionV2_Request& request) override;
  // Fires the event only after a success; a failure is at most logged.
  void CommandCallBack(const Ptr<RerollMissionV2_Response>& response) override;
};

// The constructor does all the work: it adds the dispatchers above, which then handle their
// commands themselves.
class MissionV2InterfaceManager : public AbstractInterfaceManager {
 public:
  explicit MissionV2InterfaceManager(const CommandServices& services);
};

}  // namespace Zal
