// Tells about a battle or a hunt on a trial isle before it begins: who waits there, what it takes to pass, and what it brings.
#pragma once
#include "core/params/parameter_key.h"
#include "creatures/figure/figure_view.h"
#include "features/isles/isle.h"
#include "features/node_map/opponent_row.h"
#include "features/node_map/popup_mission_objective.h"
#include "ui/widgets/previews/isle_sign.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupIsleObjective : public PopupMissionObjective {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleObjective";

  static void Open(const std::string& node);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<std::string> NODE = "node";

  std::vector<Engine::SceneObject*> Sections() const override;
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void UpdateVisual() override;
  Engine::Routine CountDown();

  std::string GetTitle() const override;
  std::string GetWinCondition() const override;
  std::string GetLoseCondition() const override;
  RewardItems GetRewards() const override;
  bool AreRewardsCollected() const override { return _status == NodeStatus::Complete; }
  std::string GetObstacle() const override;
  std::string GetActionLabel() const override;
  void OnOpenTeamSelection() override;

  bool IsBoss() const { return bool(_fight.As<BossIsleNodeData>()); }
  void ShowOpponents();
  void ShowGoals();
  // What the places of the team ask for, and who would do well there.
  void ShowRules();
  void ShowTickets(const Isle& isle);
  std::string DescribeHunt() const;
  bool HasTicket() const;

  Ref<PreviewImageLoader> _bossPicture;  // the land behind him
  Ref<FigureView> _prey;
  Ref<OpponentRow> _opponentRow;
  Ref<Text> _hunting, _rulesTitle, _adviceTitle, _tickets;
  Ref<Timer> _timerText;  // until there are free tickets
  Ref<Engine::SceneObject> _goals, _rules, _advice;
  Rows<IsleSign> _goalSigns{_goals}, _ruleSigns{_rules}, _adviceSigns{_advice};
  std::string _node;
  NodeStatus _status = NodeStatus::Invalid;
  // One of them is there.
  Ptr<FightIsleNodeData> _fight;
  Ptr<DroneIsleNodeData> _hunt;
};

}  // namespace Zal
