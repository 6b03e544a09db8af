// Tells about a battle or a hunt on a trial isle before it begins: who waits there, what it takes to pass, and what it brings.
#pragma once
#include "features/isles/isle.h"
#include "features/node_map/opponent_row.h"
#include "features/node_map/popup_mission_objective.h"

namespace Zal {

class PopupIsleObjective : public PopupMissionObjective {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleObjective";

  static void Open(const std::string& node);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr std::string_view NODE = "node";  // std::string

  std::vector<Engine::SceneObject*> Sections() const override;
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void UpdateVisual() override;

  std::string GetTitle() const override;
  std::string GetWinCondition() const override;
  std::string GetWinSymbol() const override { return _hunt ? "" : PopupMissionObjective::GetWinSymbol(); }
  std::string GetLoseCondition() const override;
  RewardItems GetRewards() const override;
  bool AreRewardsCollected() const override { return _status == NodeStatus::Complete; }
  std::string GetObstacle() const override;
  std::string GetActionLabel() const override;
  void OnOpenTeamSelection() override;

  bool IsBoss() const { return bool(_fight.As<BossIsleNodeData>()); }
  std::vector<Ptr<Creature>> GetOpponents() const;
  // What each place of the team asks for, or how the hunt goes; empty when anybody may fight.
  std::string DescribeRules() const;
  bool HasTicket() const;

  Ref<OpponentRow> _opponentRow;
  Ref<Text> _rules, _tickets;
  std::string _node;
  NodeStatus _status = NodeStatus::Locked;
  // One of them is there.
  Ptr<FightIsleNodeData> _fight;
  Ptr<DroneIsleNodeData> _hunt;
};

}  // namespace Zal
