#include "battle/playback/board_steps.h"

#include "battle/match/battle_team.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/banner_action.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/phase_action_parameters.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace Keys = PhaseActionParameters;

namespace {

constexpr float SWAP_ANNOUNCEMENT = 1;  // seconds

Ref<Unit> UnitOf(int32_t unitId) { return MatchController::Instance().GetUnit(unitId); }
bool IsBrawl() { return MatchController::Instance().Settings.GameMode == GameMode::Brawl; }

}  // namespace

// --- To the match

IntendedAddUnitsToMatch::IntendedAddUnitsToMatch(const Ptr<Parameters>& given)
    : _given(given), _units(given->getParam(MatchUpdateParameters::UNITS)) {
  for (const auto& unit : _units) _missing.insert(unit->UnitId);
}

void IntendedAddUnitsToMatch::Execute() {
  _listeners.Add(EventDelegate::UnitAddedToMatch, this, &IntendedAddUnitsToMatch::OnUnitAdded);
  EventDelegate::FireAddUnitsToMatch(_given);
  // Who comes back to a match has some already, and what this client doesn't know never comes.
  std::erase_if(_missing,
                [](int32_t unitId) { return !MatchController::Instance().Units().IsUnitLoading(unitId); });
  CompleteWhenAllAreThere();
}

// The battle goes on without those that can't be made.
void IntendedAddUnitsToMatch::ForceCompletionImpl() { EventDelegate::FireAddUnitsToMatchComplete(_units); }

void IntendedAddUnitsToMatch::OnUnitAdded(int32_t unitId) {
  if (_missing.erase(unitId) > 0) CompleteWhenAllAreThere();
}

void IntendedAddUnitsToMatch::CompleteWhenAllAreThere() {
  if (!_missing.empty() || Status() == ExecutionStatus::Executed) return;
  FinalizeExecution();
  EventDelegate::FireAddUnitsToMatchComplete(_units);
}

// --- To the board

IntendedAddUnitTogether::IntendedAddUnitTogether(const Ptr<Parameters>& given)
    : _unitIds(given->getParam(Keys::UNIT_IDS)) {}

void IntendedAddUnitTogether::Add(bool isCatchingUp) {
  const MatchController& match = MatchController::Instance();
  for (const int32_t unitId : _unitIds) {
    if (UnitOf(unitId)) _missing.insert(unitId);
  }
  _listeners.Add(EventDelegate::UnitAddedToBoard, this, &IntendedAddUnitTogether::OnUnitAdded);
  for (const int32_t unitId : std::set(_missing)) {
    const int64_t seat = UnitOf(unitId)->PlayerSeatId;
    // In a raid, nobody waits for the player's side, which comes after the boss.
    const bool isInstant =
        isCatchingUp || IsBrawl() || (match.Settings.IsBossMode() && match.IsSeatInMyTeam(seat));
    EventDelegate::OnAddUnitToBoard(seat, Id, unitId, false, isInstant);
  }
  EventDelegate::FireAddUnitToBoardTogetherStart();
  if (_missing.empty()) FinalizeExecution();
}

void IntendedAddUnitTogether::OnUnitAdded(int32_t unitId) {
  if (_missing.erase(unitId) > 0 && _missing.empty()) FinalizeExecution();
}

std::string IntendedAddUnitTogether::Describe() const {
  std::string text = " Missing=";
  for (const int32_t unitId : _missing) text += std::to_string(unitId) + " ";
  return text;
}

IntendedAddUnit::IntendedAddUnit(const Ptr<Parameters>& given)
    : _unitId(given->getParam(Keys::UNIT_ID, -1)), _isSwapping(given->getParam(Keys::IS_SWAPPING)) {}

void IntendedAddUnit::Execute() {
  const Ref<Unit> unit = UnitOf(_unitId);
  Add(IsBrawl());
  if (!unit) return;
  if (_isSwapping) {
    EventDelegate::FireShowActiveBanner(unit->PlayerSeatId, BannerAction::SwapCompleted, _unitId);
  }
  if (unit->CreatureData()) EventDelegate::FireShowDinoIdentifierEvent(_unitId);
}

// Nobody waits for those who stand beside a boss, nor for a creature that the match doesn't have.
void IntendedAddUnit::Add(bool isInstant) {
  const Ref<Unit> unit = UnitOf(_unitId);
  if (!unit) return FinalizeExecution();
  if (!unit->IsMinion()) {
    _listeners.Add(EventDelegate::UnitAddedToBoard, [this](int32_t unitId) {
      if (unitId == _unitId) OnAdded();
    });
  }
  EventDelegate::OnAddUnitToBoard(unit->PlayerSeatId, Id, _unitId, _isSwapping, isInstant);
  if (unit->IsMinion()) FinalizeExecution();
}

void IntendedAddUnit::OnAdded() {
  const Ref<Unit> unit = UnitOf(_unitId);
  if (unit && unit->PlayerId == MatchController::Instance().MyAccountId)
    EventDelegate::FireLockCardsBattleUi();
  FinalizeExecution();
}

// --- From the board

IntendedRemoveUnit::IntendedRemoveUnit(const Ptr<Parameters>& given)
    : _unitId(given->getParam(Keys::UNIT_ID, -1)), _isSwapping(given->getParam(Keys::IS_SWAPPING)) {}

void IntendedRemoveUnit::Execute() {
  EventDelegate::FireSwapPreventedHudViewUi();
  const Ref<Unit> unit = UnitOf(_unitId);
  const bool staysWhereItFell =
      unit && unit->State == UnitState::DEAD && MatchController::Instance().Settings.IsTeamMode();
  if (!unit || unit->State == UnitState::DEAD_AND_NOT_ON_BOARD || staysWhereItFell || unit->IsBoss)
    return FinalizeExecution();
  _listeners.Add(EventDelegate::UnitPendingBoardRemovalEvent, [this](int32_t unitId) {
    if (unitId == _unitId) FinalizeExecution();
  });
  EventDelegate::FireRemoveUnitFromBoardEvent(_unitId, _isSwapping, false);
}

void IntendedRemoveUnit::ForceCompletionImpl() {
  EventDelegate::FireRemoveUnitFromBoardEvent(_unitId, _isSwapping, true);
}

// --- Changes of places

IntendedSwitchUnitFieldPos::IntendedSwitchUnitFieldPos(const Ptr<Parameters>& given)
    : _from(given->getParam(Keys::SWITCH_FROM)), _to(given->getParam(Keys::SWITCH_TO)) {}

void IntendedSwitchUnitFieldPos::Execute() {
  ExchangeSeats();
  EventDelegate::FireUpdateUnitOnSwitchEvent(_from);
  EventDelegate::FireUpdateUnitOnSwitchEvent(_to);
  EventDelegate::FireAbilityExecutionEnd(_from->UnitId, true, true);
  FinalizeExecution();
}

void IntendedSwitchUnitFieldPos::ExchangeSeats() const {
  const Ref<Unit> from = UnitOf(_from->UnitId), to = UnitOf(_to->UnitId);
  if (!from || !to) return;
  const int64_t fromSeat = from->PlayerSeatId, toSeat = to->PlayerSeatId;
  const MatchController& match = MatchController::Instance();
  const auto fromPlayer = match.GetMatchPlayerFromSeat(fromSeat),
             toPlayer = match.GetMatchPlayerFromSeat(toSeat);
  if (fromPlayer && toPlayer) std::swap(fromPlayer->SeatId, toPlayer->SeatId);
  const auto fromBoard = match.GetBattlePlayerSeat(fromSeat), toBoard = match.GetBattlePlayerSeat(toSeat);
  if (fromBoard && toBoard) {
    std::swap(fromBoard->PlayerSeatId, toBoard->PlayerSeatId);
    std::swap(fromBoard->Points, toBoard->Points);  // the server counts them by seat
  }
  EventDelegate::FireOnSwapPlayerFieldPos(fromSeat, toSeat);
}

IntendedWillSwap::IntendedWillSwap(const Ptr<Parameters>& given)
    : _unitId(given->getParam(Keys::UNIT_ID, -1)) {}

bool IntendedWillSwap::CanExecute() {
  const Ref<Unit> unit = UnitOf(_unitId);
  return !unit || unit->State == UnitState::ON_BOARD || unit->IsDead();
}

void IntendedWillSwap::Execute() {
  if (!UnitOf(_unitId)) return FinalizeExecution();
  EventDelegate::FireGenerateSwapText(_unitId);
  EventDelegate::FireTriggerVfxSwap(_unitId);
  EventDelegate::FireWillSwap(_unitId);
  EventDelegate::FireShowActiveBanner(UnitOf(_unitId)->PlayerSeatId, BannerAction::SwapInitiated, _unitId);
}

void IntendedWillSwap::UpdateExecution() {
  _timer += Engine::World::Current().Clock.Delta();
  if (_timer > SWAP_ANNOUNCEMENT) FinalizeExecution();
}

void IntendedWillSwap::ForceCompletionImpl() { EventDelegate::FireWillSwap(_unitId); }

}  // namespace Zal
