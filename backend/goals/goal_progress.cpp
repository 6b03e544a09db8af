/*
 * Moves the amount of a single goal, when it begins or when a deed is done. PresentAmount is asked
 * first: if it answers, the amount is replaced by what the player has now, and only otherwise do
 * deeds or earlier doings add to it. Both ways end in SetWithin, which cuts the amount to the
 * target.
 */
#include "backend/goals/goal_progress.h"

#include "backend/goals/present_amount.h"

namespace Backend {

using namespace Zal;
using OrvexNet::GameServerMap;

namespace {

// Whether it has changed.
bool SetWithin(Tally& tally, const RequirementData& requirement, int64_t before) {
  tally.Set(std::min(tally.Amount(), requirement.GetTargetAmount()));
  // Any difference is a change, since a present amount may also fall.
  return tally.Amount() != before;
}

}  // namespace

bool GoalProgress::AddTo(Account& player, const RequirementData& requirement, GameServerMap& progress) const {
  Tally tally(player, progress);
  // Has to be read before the tally is written to, or no change would ever be seen.
  const int64_t before = tally.Amount();
  if (const auto present = PresentAmount(player, requirement)) {
    tally.Set(*present);
  } else {
    _worth(requirement, tally);
  }
  return SetWithin(tally, requirement, before);
}

void BeginGoal(Account& player, const RequirementData& requirement, GameServerMap& progress) {
  Tally tally(player, progress);
  if (const auto present = PresentAmount(player, requirement)) {
    tally.Set(*present);
  } else {
    BeginWithEarlier(player, requirement, progress);
  }
  SetWithin(tally, requirement, 0);
}

bool IsReached(const RequirementData& requirement, const GameServerMap& progress) {
  return requirement.GetCurrentAmount(progress) >= requirement.GetTargetAmount();
}

}  // namespace Backend
