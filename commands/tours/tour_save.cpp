/*
 * Maps the tour save to its keys and answers questions about its nodes and creatures. Node indexes
 * are positions in BattleNodeProgressList, and GetNode is where they are checked.
 */
#include "commands/tours/tour_save.h"

#include <algorithm>

namespace Zal {

using Engine::Optional;

void TourBattleNodeProgress::Describe(Fields& fields) {
  fields("sts", Status, Optional{});
  fields("opcm", OpponentCreaturesMap, Optional{});
  fields("irc", IsRewardCollected, Optional{});
}

void TourSave::Describe(Fields& fields) {
  fields("scl", ScalingLevel, Optional{});
  fields("rc", ReplayCount, Optional{});
  fields("cc", CompletionCount, Optional{});
  fields("eid", EventId, Optional{});
  fields("exp", Expired, Optional{});
  fields("mchp", MyCreatureHps, Optional{});
  fields("bnpl", BattleNodeProgressList, Optional{});
}

// The caller always gets an object of his own, so changing it doesn't alter the save.
Ptr<CreatureHpState> TourSave::GetCreatureHpState(const std::string& species) const {
  const CreatureHpState* const known = MyCreatureHps.Find(species);
  return known ? Engine::New<CreatureHpState>(*known) : Engine::New<CreatureHpState>();
}

// Points into the list, so the pointer mustn't be kept once the save is replaced.
const TourBattleNodeProgress* TourSave::GetNode(int32_t index) const {
  const bool isKnown = index >= 0 && index < std::ssize(BattleNodeProgressList);
  return isKnown ? &BattleNodeProgressList[static_cast<size_t>(index)] : nullptr;
}

// An unknown node counts as locked, so a bad index never opens a battle.
NodeStatus TourSave::GetNodeStatus(int32_t index) const {
  const TourBattleNodeProgress* const node = GetNode(index);
  return node ? node->Status : NodeStatus::Locked;
}

int32_t TourSave::GetCompletedNodeCount() const {
  return static_cast<int32_t>(
      std::ranges::count(BattleNodeProgressList, NodeStatus::Complete, &TourBattleNodeProgress::Status));
}

// Takes the first match. For Complete, InProgress, Locked it gives 1, and GetCompletedNodeCount
// gives 1 as well.
int32_t TourSave::GetNodeInProgress() const {
  const auto node =
      std::ranges::find(BattleNodeProgressList, NodeStatus::InProgress, &TourBattleNodeProgress::Status);
  return node == BattleNodeProgressList.end() ? -1
                                              : static_cast<int32_t>(node - BattleNodeProgressList.begin());
}

}  // namespace Zal
