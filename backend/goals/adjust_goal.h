// Developers change what a player has done for a goal, whichever feature keeps it:
//
//   AdjustGoal(player, *data->Requirement, mission, {GoalAdjustment::COMPLETE});
#pragma once
#include <algorithm>

#include "backend/goals/goal_progress.h"
#include "commands/missions/goal_adjustment.h"

namespace Backend {

struct NewProgress {
  std::string Adjustment;  // Zal::GoalAdjustment
  int64_t Amount = 0;
};

// One whose reward he has can only begin anew.
template <class Goal>
void AdjustGoal(Account& player, const Zal::RequirementData& asked, Goal& goal, const NewProgress& wanted) {
  using State = typename Goal::State;
  const bool isReset = wanted.Adjustment == Zal::GoalAdjustment::RESET;
  if (goal.Is(State::Complete) && !isReset) return;
  const int64_t target = asked.GetTargetAmount();
  goal.Progress = {};
  if (isReset)
    BeginGoal(player, asked, goal.Progress);
  else
    goal.Progress[std::string(Zal::AchievementV2RequirementParameters::REQUIREMENT_AMOUNT)] =
        wanted.Adjustment == Zal::GoalAdjustment::COMPLETE ? target
        : wanted.Adjustment == Zal::GoalAdjustment::NEARLY_COMPLETE
            ? target - 1
            : std::clamp<int64_t>(wanted.Amount, 0, target);
  goal.SetState(IsReached(asked, goal.Progress) ? State::ReadyToCollect : State::InProgress);
}

}  // namespace Backend
