#include "backend/battle/play_time.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t MOVE = 3000;  // to the board, from it, or in another's place
constexpr int64_t ABILITY = 3000;
constexpr int64_t DAMAGE = 3000;
constexpr int64_t OTHER_RESULT = 400;
constexpr int64_t TICK = 1200;
constexpr int64_t ANNOUNCED_SWAP = 1000;
constexpr int64_t LOST_ACTION = 2000;
constexpr int64_t NEW_ROUND = 7000;  // of a boss: the camera stays with him
constexpr int64_t CAMERA_IN_TEAM_MODE = 2000;

int64_t TimeOf(const AbilityResult& result, bool isTeamMode) {
  int64_t time = isTeamMode ? CAMERA_IN_TEAM_MODE : 0;
  if (result.AbilityResultStatus != AbilityResult::OK) return time + LOST_ACTION;
  time += ABILITY;
  for (const auto& behaviour : result.BehaviourResults) {
    for (const auto& outcome : behaviour->Results)
      time += outcome.As<Result_Damage>() ? DAMAGE : OTHER_RESULT;
  }
  return time;
}

int64_t TimeOf(const Ptr<PhaseAction>& action, bool isTeamMode) {
  if (const auto ability = action.As<PhaseAction_AbilityResult>())
    return TimeOf(*ability->AbilityResult, isTeamMode);
  if (const auto speeds = action.As<PhaseAction_UnitSpeed>()) return speeds->Delay;
  if (action.As<PhaseAction_StatusEffectResult>()) return TICK;
  if (action.As<PhaseAction_WillSwap>()) return ANNOUNCED_SWAP;
  if (action.As<PhaseAction_UpdateUnitRound>()) return NEW_ROUND;
  const bool isMove = action.As<PhaseAction_AddUnitToBoard>() ||
                      action.As<PhaseAction_AddUnitToBoardTogether>() || action.As<PhaseAction_SwapUnit>() ||
                      action.As<PhaseAction_SwitchUnit>();
  return isMove ? MOVE : 0;
}

}  // namespace

int64_t PlayTimeOf(const Turn::Actions& actions, bool isTeamMode) {
  int64_t time = 0;
  for (const auto& action : actions) time += TimeOf(action, isTeamMode);
  return time;
}

}  // namespace Backend
