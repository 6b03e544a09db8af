/*
 * Describes the mission messages field by field, fills the requests from the command's arguments
 * and applies the responses to the player's save. A claim passes IsGranted first, then changes the
 * save, hands over the rewards, and ends with its events. The callbacks work on one shared save,
 * which they reach through Save and TakeOver. The interface manager at the end adds the
 * dispatchers that run all this.
 */
#include "features/missions/mission_commands.h"

#include "base/values/dictionary.h"
#include "commands/rewards/reward_factory.h"
#include "core/params/parameters.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_collect_mission_rewards.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Keys = MissionV2CommandParameters;

namespace {

// These bind the message types to their command ids just by being constructed. The dispatchers in
// the header pass the same ids to their base class, so the two places must agree.
const SfcCommand<GetMissionV2Save_Request> GET_SAVE(CommandIds::GET_MISSIONV2_SAVE);
// The server sends this one unasked, so it is bound as a message and has no request type.
const SfcServerMessage<UpdateMissionV2_Response> UPDATE(CommandIds::UPDATE_MISSIONV2);
const SfcCommand<ClaimMissionV2Reward_Request> CLAIM(CommandIds::CLAIM_MISSIONV2_REWARD);
const SfcCommand<ClaimMissionV2BonusReward_Request> CLAIM_BONUS(CommandIds::CLAIM_MISSIONV2_BONUS);
const SfcCommand<ClaimMissionV2AllRewards_Request> CLAIM_ALL(CommandIds::CLAIM_MISSIONV2_ALL_REWARDS);
const SfcCommand<RerollMissionV2_Request> REROLL(CommandIds::REROLL_MISSIONV2);

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

// The save of an answer takes the place of the player's. Answers it; an empty one when there was none.
Ptr<MissionV2Save> TakeOver(const std::optional<MissionV2Save>& save) {
  if (save) PlayerSave::Instance().Set(*save);
  // Listeners get a copy of their own, apart from the one that PlayerSave holds.
  return New<MissionV2Save>(save.value_or(MissionV2Save()));
}

// Who asks for a reward waits for one of these events.
bool IsGranted(const std::string& command, const Ptr<Command_Response_Results>& response) {
  if (HasSucceeded(response)) return true;
  // Without a response there is no result to log, but the failure is still announced, so that
  // nobody waits for an event that won't come.
  if (response)
    LogResult(command, response->Result, {{CommandResults::FAIL_TO_CLAIM, "The mission isn't ready"}});
  EventDelegate::FireMissionV2ClaimFailed();
  return false;
}

// More than a conversion: it also hands the response's creatures over for discovery. Call it once
// for each response, and only after IsGranted, as it reads the response unchecked.
RewardCollection CollectionOf(const MissionRewards_Response& response) {
  PlayerSave::Instance().TryToDiscoverCreatures(response.Creatures, true);
  RewardCollection collection{.Rewards = RewardFactory::CreateRewardsFrom(response.Rewards),
                              .WhenDone = [] { EventDelegate::FireMissionV2RewardsDone(); }};
  // An empty id means that there is none, so the list stays empty rather than holding an empty
  // string.
  if (!response.MissedRewardId.empty()) collection.MissedRewardIds = {response.MissedRewardId};
  return collection;
}

}  // namespace

// --- The save

void GetMissionV2Save_Response::Describe(Fields& fields) {
  // The short names are the keys of the message, so renaming one here breaks the exchange with the
  // server.
  fields("mv2", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetMissionV2Save_Dispatcher::CommandCallBack(const Ptr<GetMissionV2Save_Response>& response) {
  std::optional<MissionV2Save> save;
  // After a failure save stays empty: the manager isn't told and the stored save is kept, but the
  // event is still fired, with an empty save.
  if (HasSucceeded(response)) save = response->Save;
  if (save && MissionV2Manager::IsValid()) MissionV2Manager::Instance().NoticeNewMissions(*save);
  EventDelegate::FireMissionV2SaveRetrieved(TakeOver(save));
}

void UpdateMissionV2_Response::Describe(Fields& fields) {
  fields("mtpm", ModifiedTimePeriodMissions, Optional{});
  fields("mdm", ModifiedGlimraMissions, Optional{});
}

void UpdateMissionV2_Dispatcher::CommandCallBack(const Ptr<UpdateMissionV2_Response>& event) {
  // The qualified name picks the function at the top of the file, whatever members named Save a
  // class may have.
  const auto ready = ::Zal::Save().Update(event->ModifiedTimePeriodMissions, event->ModifiedGlimraMissions);
  for (const std::string& mission : ready) CallToActionHelper::DispatchMissionReadyToCollect(mission);
  EventDelegate::FireMissionsV2Updated();
}

// --- Rewards

void MissionRewards_Response::Describe(Fields& fields) {
  fields("rew", Rewards, Optional{});
  fields("mrid", MissedRewardId, Optional{});
  fields("cl", Creatures, Optional{});
  Command_Response_Results::Describe(fields);
}

void ClaimMissionV2Reward_Response::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("mguid", MissionGuid, Optional{});
  fields("tid", TrackingId, Optional{});
  fields("mprog", MissionProgress, Optional{});
  MissionRewards_Response::Describe(fields);
}

void ClaimMissionV2Reward_Request::Describe(Fields& fields) {
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("mguid", MissionGuid, Optional{});
  fields("tid", TrackingId, Optional{});
  SfcRequestFor::Describe(fields);
}

// An argument that the caller has left out becomes an empty string instead of an error, so a
// caller can name the mission by either its guid or its tracking id.
void ClaimMissionV2Reward_Dispatcher::Fill(ClaimMissionV2Reward_Request& request) {
  request.TimePeriodGuid = Arguments().getParam<std::string>(Keys::TIME_PERIOD_GUID, "");
  request.MissionGuid = Arguments().getParam<std::string>(Keys::MISSION_GUID, "");
  request.TrackingId = Arguments().getParam<std::string>(Keys::TRACKING_ID, "");
}

void ClaimMissionV2Reward_Dispatcher::CommandCallBack(const Ptr<ClaimMissionV2Reward_Response>& response) {
  // IsGranted has already logged and announced the failure, so there is nothing left to do here.
  if (!IsGranted(CommandId, response)) return;
  // The tracking id steps in for a missing guid: with an empty MissionGuid and the TrackingId
  // "t7", the lookup, the badge's key and the event all use "t7".
  const std::string& mission = response->MissionGuid.empty() ? response->TrackingId : response->MissionGuid;
  // Written only when the save knows the mission and the response brings progress. Otherwise the
  // saved progress stays, and the rewards are collected all the same.
  if (MissionV2Progress* const saved = ::Zal::Save().GetMissionProgress(response->TimePeriodGuid, mission);
      saved && response->MissionProgress)
    *saved = *response->MissionProgress;
  CallToActionHelper::RemoveMissionReadyToCollect(MissionV2Save::KeyOf(response->TimePeriodGuid, mission));
  RewardCollectController::Instance().CollectRewards(CollectionOf(*response));
  Orvex::Dictionary<std::string, std::string> completed;
  completed[response->TimePeriodGuid] = mission;
  EventDelegate::FireMissionV2Claimed(completed, New<Parameters>());
}

void ClaimMissionV2BonusReward_Response::Describe(Fields& fields) {
  fields("icb", IsBonusCollected, Optional{});
  fields("tpguid", TimePeriodGuid, Optional{});
  MissionRewards_Response::Describe(fields);
}

void ClaimMissionV2BonusReward_Request::Describe(Fields& fields) {
  // Required, unlike in the claim of a single mission, because the period is all that says which
  // bonus is meant.
  fields("tpguid", TimePeriodGuid);
  SfcRequestFor::Describe(fields);
}

void ClaimMissionV2BonusReward_Dispatcher::Fill(ClaimMissionV2BonusReward_Request& request) {
  request.TimePeriodGuid = Arguments().getParam<std::string>(Keys::TIME_PERIOD_GUID, "");
}

void ClaimMissionV2BonusReward_Dispatcher::CommandCallBack(
    const Ptr<ClaimMissionV2BonusReward_Response>& response) {
  if (!IsGranted(CommandId, response)) return;
  // A period that the save doesn't know is passed over, while the badge still goes and the rewards
  // are still collected.
  if (auto* const period = ::Zal::Save().GetTimePeriodProgress(response->TimePeriodGuid))
    period->BonusClaimed = response->IsBonusCollected;
  CallToActionHelper::RemoveMissionReadyToCollect(response->TimePeriodGuid);
  RewardCollectController::Instance().CollectRewards(CollectionOf(*response));
  EventDelegate::FireMissionV2BonusClaimed(New<Parameters>());
}

void ClaimMissionV2AllRewards_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  MissionRewards_Response::Describe(fields);
}

void ClaimMissionV2AllRewards_Dispatcher::CommandCallBack(
    const Ptr<ClaimMissionV2AllRewards_Response>& response) {
  if (!IsGranted(CommandId, response)) return;
  // Comes before the popup and the events, so that whoever reads the player's save from there
  // finds the missions as they are after the claim.
  const Ptr<MissionV2Save> save = TakeOver(response->Save);
  PopupCollectMissionV2AllRewards::OpenPopup(CollectionOf(*response));
  CallToActionHelper::RemoveAllMissionReadyToCollect();
  EventDelegate::FireMissionV2AllRewardClaimed(New<Parameters>());
  EventDelegate::FireMissionV2SaveRetrieved(save);
}

// --- Other missions

void RerollMissionV2_Response::Describe(Fields& fields) {
  fields("mv2", Save, Optional{});
  fields("res", NewResourcesValues, Optional{});
  fields("tpguid", MissionTimePeriod, Optional{});
  fields("mbr", MissionBeenRerolled, Optional{});
  Command_Response_Results::Describe(fields);
}

void RerollMissionV2_Request::Describe(Fields& fields) {
  fields("mguid", MissionGuid, Optional{});
  fields("tpguid", TimePeriodGuid, Optional{});
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

// The operation's id comes from the generator and not from the arguments, so callers pass only the
// period and the mission.
void RerollMissionV2_Dispatcher::Fill(RerollMissionV2_Request& request) {
  request.TimePeriodGuid = Arguments().getParam<std::string>(Keys::TIME_PERIOD_GUID, "");
  request.MissionGuid = Arguments().getParam<std::string>(Keys::MISSION_GUID, "");
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void RerollMissionV2_Dispatcher::CommandCallBack(const Ptr<RerollMissionV2_Response>& response) {
  // Unlike a claim, a failed reroll fires no event: it is logged if there is a response, and save
  // and resources stay as they were.
  if (!HasSucceeded(response)) {
    if (response) LogResult(CommandId, response->Result);
    return;
  }
  const Ptr<MissionV2Save> save = TakeOver(response->Save);
  // Without new values nothing was paid, so the resources aren't touched and no transformation is
  // announced.
  if (!response->NewResourcesValues.empty()) {
    ResourceManager::Instance().SetCurrencies(response->NewResourcesValues);
    EventDelegate::OnResourceTransformationDone();
  }
  EventDelegate::FireMissionV2Rerolled(save);
}

// Adds one dispatcher for each of the six ids bound at the top of the file. A new command needs a
// line in both places.
MissionV2InterfaceManager::MissionV2InterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetMissionV2Save_Dispatcher>();
  AddCommand<UpdateMissionV2_Dispatcher>();
  AddCommand<ClaimMissionV2Reward_Dispatcher>();
  AddCommand<ClaimMissionV2BonusReward_Dispatcher>();
  AddCommand<RerollMissionV2_Dispatcher>();
  AddCommand<ClaimMissionV2AllRewards_Dispatcher>();
}

}  // namespace Zal
