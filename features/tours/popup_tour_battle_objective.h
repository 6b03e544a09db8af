// Tells about a battle of the tour before the player picks his team: whom he meets, what they have left of their health, and
// what it brings.
#pragma once
#include "commands/tours/tour_battle.h"
#include "core/params/parameter_key.h"
#include "features/node_map/opponent_row.h"
#include "features/node_map/popup_mission_objective.h"
#include "features/tours/tour_initialize_strategy.h"

namespace Zal {

class PopupTourBattleObjective : public PopupMissionObjective {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTourBattleObjective";

  static void Open(int32_t nodeIndex);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<int32_t> NODE_INDEX = "nodeindex";

  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void UpdateVisual() override;

  std::string GetTitle() const override { return _battle->GetEventTitle(); }
  std::string GetWinCondition() const override;
  std::string GetLoseCondition() const override;
  RewardItems GetRewards() const override;
  bool AreRewardsCollected() const override;
  std::string GetObstacle() const override;
  void OnOpenTeamSelection() override;

  NodeStatus GetStatus() const;
  bool IsBoss() const { return TourBattles::IsBoss(_battle->Node()); }

  Ref<OpponentRow> _opponentRow;
  Ptr<TourInitializeStrategy> _battle;
};

}  // namespace Zal
