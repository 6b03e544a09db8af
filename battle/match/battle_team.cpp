#include "battle/match/battle_team.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/battle_input_parameters.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/phase_action_parameters.h"
#include "commands/framework/command_ids.h"
#include "core/params/parameters.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/command_events.h"

namespace Zal {

namespace Keys = PhaseActionParameters;

BattlePlayer::BattlePlayer(int64_t accountId, int64_t playerSeatId)
    : AccountId(accountId), PlayerSeatId(playerSeatId) {
  using namespace EventDelegate;
  _listeners.Add(GivePoints, [this](int32_t, const Ptr<Parameters>& given) { OnPointsGiven(*given); });
  _listeners.Add(AddUnitToBoard, [this](int64_t seatId, int32_t, int32_t unitId, bool, bool) {
    if (seatId == PlayerSeatId && MatchController::Instance().GetUnit(unitId)) SpawnedUnitId = unitId;
  });
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, [this](const Ref<Unit>& unit) { OnUnitRemoved(unit); });
  _listeners.Add(PlaySpecialAbility, [this](int64_t seatId, int32_t unitId) {
    if (seatId == PlayerSeatId) OnSpecialAbility(unitId);
  });
}

void BattlePlayer::OnPointsGiven(const Parameters& given) {
  if (!given.hasParam(Keys::POINTS) || given.getParam(Keys::PLAYERSEAT, -1) != PlayerSeatId) return;
  Points = given.getParam(Keys::POINTS);
  const MatchController& match = MatchController::Instance();
  const int32_t team = match.GetPlayerSeatTeamIndex(PlayerSeatId);
  const int32_t points = match.GetBattleTeamIncludingSeat(PlayerSeatId)->GetPoints();
  if (given.getParam(MatchUpdateParameters::FRAME_NUMBER) > 0 && !given.getParam(Keys::INIT)) {
    EventDelegate::OnUpdatePoints(team, points, 0);
  } else {
    EventDelegate::OnInitializeBattlePoints(team, points, 0);
  }
}

// Raids and brawls keep the places of the player's side, where fallen creatures may stand up again.
void BattlePlayer::OnUnitRemoved(const Ref<Unit>& unit) {
  if (!unit || unit->Id != SpawnedUnitId) return;
  const MatchController& match = MatchController::Instance();
  if (!match.Settings.IsTeamMode() || !match.IsUnitInMyTeam(unit->Id)) SpawnedUnitId = 0;
}

void BattlePlayer::OnSpecialAbility(int32_t unitId) const {
  const auto parameters = New<Parameters>();
  parameters->addParam(BattleInputCommandParameters::UNIT_ID, unitId);
  EventDelegate::OnExecuteCommand(CommandIds::UNIT_SPECIAL_ABILITY, parameters);
}

int32_t BattleTeam::GetPoints() const {
  int32_t points = 0;
  for (const auto& player : Players) points += player->Points;
  return points;
}

}  // namespace Zal
