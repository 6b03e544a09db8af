// Trial isles: maps that the player crosses node by node, with creatures that keep their wounds.
#include "backend/isles/isles.h"

#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/battle/wounds.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/goals/play_deeds.h"
#include "backend/goals/special_objectives.h"
#include "backend/player/daily_limits.h"
#include "commands/isles/isle_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Creatures

void RestoreCreature(Session& session, const IOTRestoreCreature_Request& request,
                     IOTRestoreCreature_Response& answer) {
  const auto config = GetConfiguration<IsleConfig>();
  if (!config) throw Refused(CommandResults::FAILED);
  IsleProgression& isle = IsleOf(*session.Player, request.IOTEventId, request.IsleId);
  Payout payout(*session.Player);
  Revive(payout, config->RestoreCost, request.CreatureGuid, isle.DeadCreatureMap);
  answer.NewResourceValues = payout.Totals();
  answer.CreatureGuid = request.CreatureGuid;
  answer.IOTEventId = request.IOTEventId;
  answer.IsleId = request.IsleId;
}

// They come back as often as before: only what is paid for counts.
void CompleteReviveNode(Session& session, const IOTCompleteReviveNode_Request& request,
                        IOTSave_Response& answer) {
  const OpenNode node = OpenNodeOf(*session.Player, request.IOTEventId, request.IsleId, request.IsleNodeId);
  const auto place = node.Data.As<ReviveIsleNodeData>();
  CreatureHpStates& states = node.Progress->DeadCreatureMap;
  const auto isDead = [&](const std::string& species) {
    const CreatureHpState* const state = states.Find(species);
    return state && state->IsDead;
  };
  if (!place || std::ssize(request.CreatureGuidList) > place->ReviveCount ||
      !std::ranges::all_of(request.CreatureGuidList, isDead))
    throw Refused(CommandResults::INPUT_INVALID);
  for (const std::string& species : request.CreatureGuidList) {
    states[species].IsDead = false;
    states[species].MissingHp = 0;
  }
  PassNode(*node.Progress, request.IsleNodeId);
  answer.Save = IslesOf(*session.Player);
}

// --- The end of a battle

std::vector<int32_t> MetRequirements(Account& player, const BattleEnded& battle, const IsleNodeData& node) {
  std::vector<int32_t> met;
  const auto* const data = dynamic_cast<const BattleIsleNodeData*>(&node);
  for (int32_t index = 0; data && index < std::ssize(data->BattleRequirements); ++index) {
    const auto& asked = data->BattleRequirements[static_cast<size_t>(index)];
    const auto& requirement = asked ? asked->SpecialObjectiveRequirementData : nullptr;
    if (requirement && IsMet(player, *requirement, battle)) met.push_back(index);
  }
  return met;
}

// A node is passed with a victory that meets all that it asks.
void EndBattle(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::IOT_BATTLE && battle.Mode != GameMode::IOT_BOSS_BATTLE) return;
  const MatchData& about = *battle.Match.Setup.Subject;
  IOTSave& save = player.Get<Isles>().Save;
  IsleProgression* const progress = save.GetIsleProgression(about.PveEventId, about.IsleGuid);
  const IOTNodeProgression* const node = progress ? progress->GetNodeProgression(about.IotNodeGuid) : nullptr;
  const auto isle = DataLink<IsleData>(about.IsleGuid).GetNoWarning();
  const auto data = DataLink<IsleNodeData>(about.IotNodeGuid).GetNoWarning().As<FightIsleNodeData>();
  if (!node || node->Status != NodeStatus::InProgress || !isle || !data) return;
  IOTMatchResult result;
  result.AccountId = player.Id;
  result.IOTEventId = about.PveEventId;
  result.IsleGuid = about.IsleGuid;
  result.IOTNodeGuid = about.IotNodeGuid;
  for (const auto& fighter : battle.Match.Field().Fighters)
    if (fighter->Side == battle.Side) result.PlayerCreatures.push_back(fighter->Creature->CreatureDataId);
  result.CompletedRequirementIndices = MetRequirements(player, battle, *data);
  const auto* const asked = dynamic_cast<const BattleIsleNodeData*>(data.Get());
  const bool isAllMet =
      !asked || result.CompletedRequirementIndices.size() == asked->BattleRequirements.size();
  result.IsWinner = battle.IsWon && isAllMet;
  KeepWounds(battle.Match, battle.Side, progress->DeadCreatureMap);
  if (result.IsWinner) {
    TakeTicket(*battle.Pay, player, *isle, *progress);
    if (progress->ConsumedTicketResource > 0) result.Tickets = battle.Pay->Totals();
    for (const auto& reward : data->RewardList)
      if (reward && reward->RewardItem) battle.Pay->Give(*reward->RewardItem);
    result.RequiredNodesToUnlock = PassNode(*progress, about.IotNodeGuid);
  }
  result.IOTSaveProgress = save;
  battle.End->IotMatchResults.push_back(OrvexNet::SfcSerializer::ToMap(result));
}

// --- Tickets and what the player has seen

void RenewTickets(Account& player, const DayBegun&) {
  for (IsleProgression& isle : player.Get<Isles>().Save.IsleList) {
    if (std::exchange(isle.FreeTicketUsage, 0) > 0) isle.HasSeenLastTicketReset = false;
    isle.TicketUpsellUsed = 0;
    isle.NextTicketUpsellTimestamp = 0;
  }
}

void SeeTickets(Session& session, const IOTUpdateTicketResetSeen_Request& request, IOTSave_Response& answer) {
  IOTSave& save = IslesOf(*session.Player);
  for (IsleProgression& isle : save.IsleList) {
    if (Engine::Contains(request.IsleIds, isle.IsleGuid))
      isle.HasSeenLastTicketReset = request.HasSeenLastTicketReset;
  }
  answer.Save = save;
}

void SaveDialogs(Session& session, const IOTSaveDialogProgress_Request& request,
                 IOTSaveDialogProgress_Response& answer) {
  IOTSave& save = IslesOf(*session.Player);
  for (const std::string& dialog : request.FtueDialogsSeen) {
    const bool isNew = !Engine::Contains(save.FtueDialogsSeen, dialog);
    if (isNew && DataLink<TutorialDialogData>(dialog).GetNoWarning()) save.FtueDialogsSeen.push_back(dialog);
  }
  answer.FtueDialogsSeen = save.FtueDialogsSeen;
  const auto isle = std::ranges::find(save.IsleList, request.IsleId, &IsleProgression::IsleGuid);
  auto* const node = isle == save.IsleList.end() ? nullptr : isle->GetNodeProgression(request.IsleNodeId);
  if (!node) return;
  const bool isNew = !Engine::Contains(node->TriggersSeen, request.TriggerSeen);
  if (isNew && request.TriggerSeen != IsleNodeTrigger::Invalid)
    node->TriggersSeen.push_back(request.TriggerSeen);
  answer.NodeId = request.IsleNodeId;
  answer.Progression = *isle;
}

void UpdateNarrative(Session& session, const IOTUpdateNarrative_Request& request,
                     IOTUpdateNarrative_Response& answer) {
  IsleProgression& isle = IsleOf(*session.Player, request.EventId, request.IsleId);
  if (request.NarrativeUpdateType != request.IS_ENABLED) throw Refused(CommandResults::INPUT_INVALID);
  isle.IsNarrativeEnabled = request.IsNarrativeEnabled;
  answer.NarrativeUpdateType = request.NarrativeUpdateType;
  answer.Progression = isle;
}

void SetPopupTimes(Session& session, const IOTSetPopupStartEndTimer_Request& request,
                   IOTSave_Response& answer) {
  IOTSave& save = IslesOf(*session.Player);
  save.LastStartPopupSeenTimestamp =
      request.LastStartPopupSeenTimestamp.value_or(save.LastStartPopupSeenTimestamp);
  save.LastEndPopupSeenTimestamp = request.LastEndPopupSeenTimestamp.value_or(save.LastEndPopupSeenTimestamp);
  answer.Save = save;
}

// --- For developers

void SetCreature(Session& session, const CheatIotSetCreatureDeadOrAlive_Request& request,
                 IOTSave_Response& answer) {
  RequireDeveloper(session);
  CreatureHpState& state =
      IsleOf(*session.Player, request.EventId, request.IsleId).DeadCreatureMap[request.CreatureGuid];
  state.IsDead = !request.IsAlive;
  state.MissingHp = 0;
  state.NumberOfRestoresUsed = std::max(request.RestoreCount, 0);
  answer.Save = IslesOf(*session.Player);
}

void SetNode(Session& session, const CheatIotSetNodeState_Request& request, IOTSave_Response& answer) {
  RequireDeveloper(session);
  IsleProgression& isle = IsleOf(*session.Player, request.EventId, request.IsleId);
  IOTNodeProgression* const node = isle.GetNodeProgression(request.NodeGuid);
  if (!node) throw Refused(CommandResults::INPUT_INVALID);
  node->Status = request.NodeState;
  if (node->Status == NodeStatus::Complete) PassNode(isle, request.NodeGuid);
  answer.Save = IslesOf(*session.Player);
}

void Reset(Session& session, const CheatResetIOTProgress_Request& request, IOTSave_Response& answer) {
  RequireDeveloper(session);
  IOTSave& save = IslesOf(*session.Player);
  const std::string& type = request.ResetType;
  const auto isle = std::ranges::find(save.IsleList, request.IsleId, &IsleProgression::IsleGuid);
  if (isle == save.IsleList.end()) throw Refused(CommandResults::INPUT_INVALID);
  const auto data = DataLink<IsleData>(request.IsleId).GetOrDefault();
  if (type == request.LESSONS) save.FtueDialogsSeen.clear();
  if (type == request.TICKETS) isle->FreeTicketUsage = 0;
  for (IOTNodeProgression& node : isle->NodeProgressionList) {
    if (type == request.TALKS) node.TriggersSeen.clear();
    if (type == request.FIRST_VISIT && node.IOTNodeGuid == data->RootNode.Guid)
      std::erase(node.TriggersSeen, IsleNodeTrigger::OnBecomeAvailable);
  }
  if (type == request.ALL) save.IsleList.erase(isle);
  answer.Save = IslesOf(*session.Player);
}

}  // namespace

const Area ISLES([](CommandTable& commands) {
  commands.Add<GetIOTSave_Request>([](Session& session, const GetIOTSave_Request&, IOTSave_Response& answer) {
    answer.Save = IslesOf(*session.Player);
  });
  commands.Add<IOTRestoreCreature_Request>(&RestoreCreature);
  commands.Add<IOTCompleteReviveNode_Request>(&CompleteReviveNode);
  commands.Add<IOTUpdateTicketResetSeen_Request>(&SeeTickets);
  commands.Add<IOTSaveDialogProgress_Request>(&SaveDialogs);
  commands.Add<IOTUpdateNarrative_Request>(&UpdateNarrative);
  commands.Add<IOTSetPopupStartEndTimer_Request>(&SetPopupTimes);
  commands.Add<CheatIotSetCreatureDeadOrAlive_Request>(&SetCreature);
  commands.Add<CheatIotSetNodeState_Request>(&SetNode);
  commands.Add<CheatResetIOTProgress_Request>(&Reset);
});
const Area ISLE_DEEDS([](Deeds& deeds) {
  deeds.On<BattleEnded>(&EndBattle);
  deeds.On<DayBegun>(&RenewTickets);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Isles>(); });
});

}  // namespace Backend
