// Questions about the creatures of the match, and what was chosen for them.
#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "events/battle_choice_events.h"

namespace Zal {

Ref<Unit> MatchController::GetUnit(int32_t unitId) const { return _unitManager->GetUnit(unitId); }

std::vector<Ref<Unit>> MatchController::GetUnitsOnBoard() const { return _unitManager->GetUnitsOnBoard(); }

Ref<Unit> MatchController::GetUnitOnBoardForPlayerSeatId(int64_t playerSeatId) const {
  return _unitManager->GetUnitOnBoardForPlayerSeatId(playerSeatId);
}

Ref<Unit> MatchController::GetAliveUnitOnBoard(int64_t playerSeatId) const {
  const Ref<Unit> unit = GetUnitOnBoardForPlayerSeatId(playerSeatId);
  return unit && unit->State == UnitState::ON_BOARD ? unit : nullptr;
}

Ref<Unit> MatchController::GetUnitDescriptor(const CreatureStaticData& creature, int64_t playerSeatId) const {
  for (const auto& unit : _unitManager->GetUnitsForPlayerSeatId(playerSeatId)) {
    if (unit->CreatureData().Get() == &creature) return unit;
  }
  return nullptr;
}

int32_t MatchController::GetUnitTeamIndex(int32_t unitId) const {
  const Ref<Unit> unit = GetUnit(unitId);
  return unit ? GetPlayerSeatTeamIndex(unit->PlayerSeatId) : -1;
}

int64_t MatchController::GetSelectedUnitPlayerSeatId() const {
  const Ref<Unit> unit = GetSelectedUnit();
  return unit ? unit->PlayerSeatId : -1;
}

void MatchController::SelectUnit(int32_t unitId) {
  SelectedUnitId = unitId;
  EventDelegate::FireSelectedDinoChanged();
}

bool MatchController::IsMyUnit(const Ref<Unit>& unit) const { return unit && unit->PlayerId == MyAccountId; }

int32_t MatchController::GetUnitOnSameLineIndex(int32_t unitId) const {
  const Ref<Unit> unit = GetUnit(unitId);
  if (!unit) return -1;
  const int32_t row = GetMatchPlayerLineIndex(unit->PlayerSeatId, Line::Row);
  for (const auto& other : GetUnitsOnBoard()) {
    if (other->Id != unitId && IsSeatInMyTeam(other->PlayerSeatId) &&
        GetMatchPlayerLineIndex(other->PlayerSeatId, Line::Row) == row)
      return other->Id;
  }
  return -1;
}

bool MatchController::AllMyUnitsAreDead() const {
  const auto units = _unitManager->GetUnitsForAccountId(MyAccountId);
  return !units.empty() && std::ranges::all_of(units, [](const auto& unit) { return unit->IsDead(); });
}

Ref<Unit> MatchController::GetBossUnit() const {
  for (const auto& unit : GetUnitsOnBoard()) {
    if (unit->IsBoss) _bossUnit = unit;
  }
  return _bossUnit;
}

int32_t MatchController::CurrentBossRound() const {
  return IsInRaidWithBoss() ? GetBossUnit()->CurrentRound : -1;
}

bool MatchController::RaidHasMinions() const {
  const Ref<Unit> boss = GetBossUnit();
  const auto team = boss ? GetBattleTeamIncludingUnit(boss->Id) : nullptr;
  return team && team->Players.size() != 1;
}

void MatchController::SetAbilityIndexForPlayerSeat(int32_t abilityIndex, int64_t playerSeatId) {
  AbilityIndexPerSeatId[CurrentTurn][playerSeatId] = abilityIndex;
}

bool MatchController::HasCreatureChosenAbility(const Unit& unit) const {
  const auto turn = AbilityIndexPerSeatId.find(CurrentTurn);
  if (turn == AbilityIndexPerSeatId.end()) return false;
  const auto chosen = turn->second.find(unit.PlayerSeatId);
  return chosen != turn->second.end() && chosen->second >= 0;
}

bool MatchController::IsPlanned(const Unit& unit) const {
  return unit.IsDead() || !unit.ChosenAction.empty() || HasCreatureChosenAbility(unit);
}

void MatchController::ResetChosenAction() {
  for (const auto& unit : GetUnitsOnBoard()) {
    unit->SwapWithUnitId = -1;
    unit->ChosenAction.clear();
  }
}

bool MatchController::IsOnRevenge(int64_t playerSeatId) const {
  const Ref<Unit> unit = GetUnitOnBoardForPlayerSeatId(playerSeatId);
  const auto turn = _turnOnRevenge.find(playerSeatId);
  return unit && turn != _turnOnRevenge.end() && turn->second == CurrentTurn &&
         unit->Abilities().HasRevengeAbility();
}

}  // namespace Zal
