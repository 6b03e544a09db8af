#include "battle/scene/arena_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/scene/battle_slot_selector.h"
#include "core/logging/log_wrapper.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

using Engine::Vector3;

MatchController& Match() { return MatchController::Instance(); }

// Where the first side stands, in metres from the middle; the other one is its mirror image. The first two of a team are
// the front row; a boss stands behind his helpers.
constexpr Vector3 ALONE[] = {{0, 0, -1.65f}};
constexpr Vector3 TEAM[] = {{-1.6f, 0, -1.7f}, {1.6f, 0, -1.7f}, {-1.6f, 0, -4.5f}, {1.6f, 0, -4.5f}};
constexpr Vector3 BOSS[] = {{0, 0, -4.4f}, {-2.8f, 0, -2.2f}, {2.8f, 0, -2.2f}};

std::span<const Vector3> PlacesOf(bool isMine) {
  if (!Match().Settings.IsTeamMode()) return ALONE;
  if (!isMine && Match().Settings.IsBossMode()) return BOSS;
  return TEAM;
}

void Assign(const ArenaController::BattleSlotArray& slots, const std::vector<int64_t>& seats) {
  for (size_t i = 0; i < std::min(slots.size(), seats.size()); i++) slots[i]->PlayerSeatId = seats[i];
}

}  // namespace

void ArenaController::OnCreated() {
  AddSide(true);
  AddSide(false);
}

void ArenaController::AddSide(bool isMine) {
  const std::span<const Vector3> places = PlacesOf(isMine);
  BattleSlotArray& slots = _battleSlotArrays.emplace_back();
  for (size_t i = 0; i < places.size(); i++) {
    SceneObject& object = Owner().AddChild(isMine ? "MySlot" : "OpponentSlot");
    object.LocalPosition = isMine ? places[i] : Vector3(-places[i].X, 0, -places[i].Z);
    if (!isMine) object.LocalRotation = Engine::Quaternion::FromEuler(0, 180, 0);
    BattleSlot& slot = object.Add<BattleSlot>();
    slot.IsFrontSlot = i < 2;
    slot.IsBossSlot = !isMine && i == 0 && Match().Settings.IsBossMode();
    slots.push_back(&slot);
  }
}

void ArenaController::OnEnabled() {
  using namespace EventDelegate;
  _selector = FindSibling<BattleSlotSelector>();
  _listeners.Add(AssignPlayers, this, &ArenaController::OnAssignPlayers);
  if (Match().Settings.IsTeamMode())
    _listeners.Add(AddUnitsToMatchComplete, this, &ArenaController::OnUnitsAdded);
  _listeners.Add(AddUnitOnTheBoard,
                 [this](const Ref<Unit>& unit, bool isSwapping, bool) { OnUnitEnters(unit, isSwapping); });
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, this, &ArenaController::OnUnitLeft);
  _listeners.Add(OnSwapPlayerFieldPos, this, &ArenaController::OnSeatsSwapped);
}

Ref<BattleSlot> ArenaController::GetBattleSlot(int64_t playerSeatId) const {
  for (const BattleSlotArray& slots : _battleSlotArrays) {
    for (const auto& slot : slots) {
      if (slot->PlayerSeatId == playerSeatId) return slot;
    }
  }
  return nullptr;
}

// --- Who stands where

void ArenaController::OnAssignPlayers(const std::vector<int64_t>& myTeam,
                                      const std::vector<std::vector<int64_t>>& opponentTeams) {
  Assign(_battleSlotArrays[0], myTeam);
  if (!opponentTeams.empty()) Assign(_battleSlotArrays[1], opponentTeams.front());
}

void ArenaController::OnUnitsAdded(const std::vector<Ptr<UnitDescriptor>>& units) {
  const BattleSlotArray& slots = _battleSlotArrays[0];
  std::vector<Ref<Unit>> mine;
  for (const auto& descriptor : units) {
    const Ref<Unit> unit = Match().GetUnit(descriptor->UnitId);
    const auto isTheirs = [&](const auto& slot) { return unit && slot->PlayerSeatId == unit->PlayerSeatId; };
    if (std::ranges::any_of(slots, isTheirs)) mine.push_back(unit);
  }
  if (Match().Settings.GameMode != GameMode::Brawl)
    std::ranges::stable_sort(mine, {}, [](const Ref<Unit>& unit) { return unit->GetSize(); });
  std::vector<int64_t> seats;
  for (const auto& unit : mine) seats.push_back(unit->PlayerSeatId);
  Assign(slots, seats);
}

void ArenaController::OnSeatsSwapped(int64_t from, int64_t to) {
  const Ref<BattleSlot> first = GetBattleSlot(from), second = GetBattleSlot(to);
  if (first) first->PlayerSeatId = to;
  if (second) second->PlayerSeatId = from;
}

// --- Creatures come and go

void ArenaController::OnUnitEnters(const Ref<Unit>& unit, bool isSwapping) {
  if (!Match().Settings.IsTeamMode()) EndFallBefore(*unit);
  for (const auto& left : std::exchange(_pendingRemovalUnits, {})) {
    if (left) TakeOut(left);
  }
  const Ref<BattleSlot> slot = GetSlotForUnit(*unit);
  if (!slot) return LogWrapper::LogError("There is no slot for seat " + std::to_string(unit->PlayerSeatId));
  const GameMode mode = Match().Settings.GameMode;
  const bool isFallen = unit->State == UnitState::DEAD;
  if (mode != GameMode::Brawl || !isFallen) slot->SpawnCreature(unit);
  const bool hasMarker =
      mode == GameMode::Brawl || (mode == GameMode::TourRaid && Match().IsSeatInMyTeam(unit->PlayerSeatId));
  if (_selector && hasMarker) _selector->AddSlotSelectView(*slot, *unit, isSwapping);
}

void ArenaController::EndFallBefore(const Unit& next) {
  for (const auto& unit : Match().GetUnitsOnBoard()) {
    if (unit.Get() != &next && unit->IsDead() && unit->PlayerSeatId == next.PlayerSeatId)
      EventDelegate::FireRemoveUnitFromBoardCompletedEvent(unit);
  }
}

void ArenaController::OnUnitLeft(const Ref<Unit>& unit) {
  if (!unit) return LogWrapper::LogError("Trying to remove unit from the board, but it's null!");
  const GameModeSettings& settings = Match().Settings;
  if (settings.GameMode == GameMode::Brawl) {
    TakeOut(unit);
  } else if (!settings.IsBossMode() || !Match().IsUnitInMyTeam(unit->Id)) {
    _pendingRemovalUnits.push_back(unit);
  }
  if (!unit->IsDead()) {
    unit->State = UnitState::IN_HAND;
  } else {
    unit->State = settings.IsTeamMode() ? UnitState::DEAD : UnitState::DEAD_AND_NOT_ON_BOARD;
  }
  EventDelegate::FireUnitPendingBoardRemovalEvent(unit->Id);
}

void ArenaController::TakeOut(const Ref<Unit>& unit) {
  for (const BattleSlotArray& slots : _battleSlotArrays) {
    for (const auto& slot : slots) {
      if (slot->RemoveCreature(unit) && _selector) _selector->RemoveCreatureFromSlot(*unit, *slot);
    }
  }
}

}  // namespace Zal
