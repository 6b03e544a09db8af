/*
 * Keeps each player's way over the isles in step with the running event, and decides which nodes
 * he may fight on and what a win costs and opens. IslesOf comes first: it begins the isles that he
 * lacks, with every node listed from the root down. The checks build on it and end in OpenNodeIn,
 * which hands out an OpenNode. That holds a pointer into Save.IsleList, so it must be used before
 * the list changes again. A win is then written down through TakeTicket and PassNode.
 */
#include "backend/isles/isles.h"

#include <algorithm>

#include "backend/battle/matches.h"
#include "backend/battle/wounds.h"
#include "backend/framework/live_events.h"
#include "backend/player/creatures.h"
#include "backend/player/daily_limits.h"
#include "backend/player/resources.h"
#include "commands/isles/isle_battle.h"
#include "data/manager/data_manager.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/isle_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

namespace {

// While this holds, IslesOf leaves the lists alone, so the isle of the fight stays where
// EnteredNodeOf looks for it.
bool IsOnIsle(Account& player) {
  const auto match = MatchesOf(player.World).Find(player);
  return match &&
         (match->Setup.Mode == GameMode::IOT_BATTLE || match->Setup.Mode == GameMode::IOT_BOSS_BATTLE);
}

// Opponents fit the creatures that may fight them, as they are when the isle begins.
int32_t ScalingOf(Account& player, const IsleNodeData& node) {
  // The cast gives null for a node that is no fight, and such a node gets level 0.
  const auto* const fight = dynamic_cast<const FightIsleNodeData*>(&node);
  const auto battle = fight ? fight->BattleData.GetNoWarning() : nullptr;
  if (!battle) return 0;
  // The level 0 is only a filler, as the real one is still to be worked out; the rules are asked
  // for nothing but Allows.
  const ScaledIsleBattle rules(*battle, 0);
  Team allowed;
  for (const auto& creature : player.Get<Creatures>().Owned)
    if (rules.Allows(creature->CreatureDataId)) allowed.push_back(creature);
  return ScalingLevelOf(allowed, battle->NbOfCreaturesUsedInScalingCalculation);
}

// Goes down the tree depth first. A node is listed before its children, and one that is listed
// already ends the walk there, so a node with two parents appears once: A with children B and C,
// which both lead to D, gives A, B, D, C.
void AddNodes(Account& player, const DataLink<IsleNodeData>& link, IsleProgression& progress) {
  const auto node = link.GetNoWarning();
  if (!node || progress.GetNodeProgression(link.Guid)) return;
  progress.NodeProgressionList.push_back(
      {.IOTNodeGuid = link.Guid, .ScalingLevel = ScalingOf(player, *node), .TriggersSeen = {}});
  for (const auto& child : node->Children) AddNodes(player, child, progress);
}

// One pass is enough, in whatever order the nodes stand: a node opened here becomes InProgress,
// and only Complete counts for those that require it. A node that requires nothing opens at the
// first call.
std::vector<std::string> OpenNodes(IsleProgression& progress) {
  // A required node that isn't in the list counts as not passed.
  const auto isPassed = [&](const DataLink<IsleNodeData>& link) {
    const auto* const node = progress.GetNodeProgression(link.Guid);
    return node && node->Status == NodeStatus::Complete;
  };
  std::vector<std::string> opened;
  for (IOTNodeProgression& node : progress.NodeProgressionList) {
    const auto data = DataLink<IsleNodeData>(node.IOTNodeGuid).GetNoWarning();
    if (node.Status != NodeStatus::Locked || !data || !std::ranges::all_of(data->RequiredNodes, isPassed))
      continue;
    node.Status = NodeStatus::InProgress;
    opened.push_back(node.IOTNodeGuid);
  }
  return opened;
}

}  // namespace

namespace {

// Isles of other events give way, and one that he knows comes back.
void FollowEvent(Isles& isles, const std::string& event) {
  // Both lists are emptied first and then dealt out again. Those from Former go before those from
  // the save, so the end of Former stays the latest.
  std::vector<IsleProgression> known = std::exchange(isles.Former, {});
  std::ranges::move(std::exchange(isles.Save.IsleList, {}), std::back_inserter(known));
  for (IsleProgression& isle : known)
    (isle.IOTEventId == event ? isles.Save.IsleList : isles.Former).push_back(std::move(isle));
  // The oldest go: of 8 former isles the first 2 are dropped. Without the check, end() -
  // MOST_FORMER would point before the start of a short list.
  if (isles.Former.size() > Isles::MOST_FORMER)
    isles.Former.erase(isles.Former.begin(), isles.Former.end() - Isles::MOST_FORMER);
}

}  // namespace

Ptr<IsleOfTrialsEvent> RunningIsles(World& world) {
  const auto running = EventsNow<IsleOfTrialsEvent>(world);
  return running.empty() ? nullptr : running.front();
}

// Isles may be added or moved here, so a pointer or reference to an IsleProgression from an
// earlier call must not be used after it.
IOTSave& IslesOf(Account& player) {
  DailyLimits::Of(player, player.World.Clock.Time());  // a new day may have begun
  IOTSave& save = player.Get<Isles>().Save;
  const auto running = RunningIsles(player.World);
  if (!running || IsOnIsle(player)) return save;
  FollowEvent(player.Get<Isles>(), running->TrackingId);
  for (const auto& link : running->IslesData) {
    const auto isle = link.GetNoWarning();
    // An isle that has begun is left as it is, so its nodes keep the scaling levels that they got
    // at the start.
    if (!isle || save.GetIsleProgression(running->TrackingId, link.Guid)) continue;
    const auto feature = isle->IsHardMode ? Unlockable::HardIsleOfTrials : Unlockable::NormalIsleOfTrials;
    // Nothing is stored for an isle that is still closed, so the next call tries it again.
    if (!DataManager::Instance().CanUnlock(feature)) continue;
    IsleProgression progress;
    progress.IOTEventId = running->TrackingId;
    progress.IsleGuid = link.Guid;
    AddNodes(player, isle->RootNode, progress);
    // Needs the whole list of nodes; here it opens those that require nothing.
    OpenNodes(progress);
    save.IsleList.push_back(std::move(progress));
  }
  return save;
}

// An event that is over or isn't the running one is told apart from an isle that hasn't begun:
// NO_IOT_EVENT for the first, INPUT_INVALID for the second.
IsleProgression& IsleOf(Account& player, const std::string& event, const std::string& isle) {
  const auto running = RunningIsles(player.World);
  if (!running || running->TrackingId != event) throw Refused(CommandResults::NO_IOT_EVENT);
  IsleProgression* const progress = IslesOf(player).GetIsleProgression(event, isle);
  if (!progress) throw Refused(CommandResults::INPUT_INVALID);
  return *progress;
}

namespace {

// The node must be listed in this isle and be InProgress, and the records of both must exist. A
// locked node and a passed one are refused alike.
OpenNode OpenNodeIn(IsleProgression& progress, const std::string& isle, const std::string& node) {
  const IOTNodeProgression* const found = progress.GetNodeProgression(node);
  const auto data = DataLink<IsleNodeData>(node).GetNoWarning();
  const auto isleData = DataLink<IsleData>(isle).GetNoWarning();
  if (!found || found->Status != NodeStatus::InProgress || !data || !isleData)
    throw Refused(CommandResults::INPUT_INVALID);
  return {isleData, data, &progress, found->ScalingLevel};
}

}  // namespace

OpenNode OpenNodeOf(Account& player, const std::string& event, const std::string& isle,
                    const std::string& node) {
  return OpenNodeIn(IsleOf(player, event, isle), isle, node);
}

OpenNode EnteredNodeOf(Account& player, const std::string& event, const std::string& isle,
                       const std::string& node) {
  // Doesn't ask for the running event as IsleOf does. Without one, IslesOf leaves the list as it
  // was, so the node entered is still found.
  IsleProgression* const progress = IslesOf(player).GetIsleProgression(event, isle);
  if (!progress) throw Refused(CommandResults::NO_IOT_EVENT);
  return OpenNodeIn(*progress, isle, node);
}

OpenNode NodeToPayFor(Account& player, const std::string& event, const std::string& isle,
                      const std::string& node) {
  // Only looks whether he could pay; nothing is taken before TakeTicket.
  const OpenNode open = OpenNodeOf(player, event, isle, node);
  const auto ticket = open.Isle->IsleTicketResource.GetNoWarning();
  const bool hasBought = ticket && player.Get<Resources>().Of(ticket->TypeId) > 0;
  // With a TicketCount of 3, a usage of 2 passes at once, while at 3 he needs a bought ticket.
  if (open.Progress->FreeTicketUsage >= open.Isle->TicketCount && !hasBought)
    throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  return open;
}

void TakeTicket(Payout& payout, Account& player, const IsleData& isle, IsleProgression& progress) {
  // Zero says that no bought ticket was used; without this, the one from an earlier win would
  // remain.
  progress.ConsumedTicketResource = 0;
  if (progress.FreeTicketUsage < isle.TicketCount) return void(++progress.FreeTicketUsage);
  const auto ticket = isle.IsleTicketResource.GetNoWarning();
  if (!ticket || player.Get<Resources>().Of(ticket->TypeId) < 1) return;  // what is won stays won
  payout.Take(ticket->TypeId, 1);
  progress.ConsumedTicketResource = ticket->TypeId;
}

std::vector<std::string> PassNode(IsleProgression& progress, const std::string& node) {
  // Has to come before OpenNodes, which opens a node only when those it requires are Complete.
  if (IOTNodeProgression* const passed = progress.GetNodeProgression(node))
    passed->Status = NodeStatus::Complete;
  progress.LastCompletedNodeId = node;
  return OpenNodes(progress);
}

}  // namespace Backend
