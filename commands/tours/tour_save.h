// How far the player is in the tour of this week: which battles he has won, and what his creatures and the opponents have
// left of their health. The server owns it, and replaces it as a whole.
//
//   PlayerSave::Instance().Get<TourSave>()
#pragma once
#include <vector>

#include "commands/campaign/node_status.h"
#include "creatures/stats/creature_health.h"

namespace Zal {

struct TourBattleNodeProgress {
  void Describe(Fields& fields);

  // None for one that hasn't fought.
  const CreatureHpState* GetCreatureHpState(const std::string& opponent) const {
    return OpponentCreaturesMap.Find(opponent);
  }

  NodeStatus Status = NodeStatus::Locked;
  CreatureHpStates OpponentCreaturesMap;  // until they are beaten; by TourBattles::NamesOfOpponents
  bool IsRewardCollected = false;         // a replay doesn't bring it again
};

class TourSave : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  // A copy; healthy for one that hasn't fought.
  Ptr<CreatureHpState> GetCreatureHpState(const std::string& species) const;
  // None for a node that the save doesn't know.
  const TourBattleNodeProgress* GetNode(int32_t index) const;
  NodeStatus GetNodeStatus(int32_t index) const;
  int32_t GetCompletedNodeCount() const;
  // The one that can be fought now; -1 when there is none.
  int32_t GetNodeInProgress() const;

  int32_t ScalingLevel = 0;  // of the player's creatures: the opponents are scaled by that
  std::string EventId;       // empty before the first tour
  int32_t ReplayCount = 0;   // how often he has bought another try
  int32_t CompletionCount = 0;
  bool Expired = false;
  CreatureHpStates MyCreatureHps;
  std::vector<TourBattleNodeProgress> BattleNodeProgressList;  // one for each battle, in their order
};

}  // namespace Zal
