#include "battle/match/unit_manager.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit_factory.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/speed_value_cause.h"
#include "core/logging/log_wrapper.h"
#include "core/params/parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/battle_animation_events.h"
#include "events/battle_choice_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/game_state_events.h"

namespace Zal {

namespace {

bool IsOnBoard(const Unit& unit) {
  return unit.State == UnitState::ON_BOARD || unit.State == UnitState::DEAD;
}

bool IsBrawl() { return MatchController::Instance().Settings.GameMode == GameMode::Brawl; }

// The faster one; of equally fast ones the one of the higher level, then of the rarer species.
auto RankOf(const Unit& unit) {
  const int32_t rarity = unit.CreatureData() ? unit.CreatureData()->Rarity()->OrderingPriority : 0;
  return std::tuple(unit.Speed, unit.Level, rarity);
}

}  // namespace

UnitManager::UnitManager() : _unitFactory(std::make_unique<UnitFactory>()) { ListenToPlayback(); }
UnitManager::~UnitManager() = default;

void UnitManager::ListenToPlayback() {
  using namespace EventDelegate;
  _listeners.Add(AddUnitsToMatch, [this](const Ptr<Parameters>& given) {
    OnAddUnitsToMatch(given->getParam(MatchUpdateParameters::UNITS));
  });
  _listeners.Add(AddUnitToBoard,
                 [this](int64_t seatId, int32_t, int32_t unitId, bool isSwapping, bool instantly) {
                   OnAddUnitToBoard(seatId, unitId, {isSwapping, instantly});
                 });
  _listeners.Add(RemoveUnitFromBoardEvent, [this](int32_t unitId, bool isSwapping, bool instantly) {
    OnRemoveUnitFromBoard(unitId, {isSwapping, instantly});
  });
  _listeners.Add(DyingUnitEvent,
                 [this](const Ptr<UnitDescriptor>& dying) { OnRemoveUnitFromBoard(dying->UnitId, {}); });
  _listeners.Add(AbilityCooldownChanged,
                 [this](int32_t, int32_t unitId, int32_t abilityId, int32_t cooldown) {
                   if (const Ref<Unit> unit = GetUnit(unitId)) {
                     unit->SetAbilityCooldown(abilityId, cooldown);
                     unit->SetWaitingToUpdateCooldown(abilityId, false);
                   }
                 });
  _listeners.Add(UnitSpeedChanged, [this](int32_t, const std::vector<Ptr<SpeedValueCause>>& speeds) {
    OnSpeedsChanged(speeds);
  });
  _listeners.Add(SetUnitStatus, this, &UnitManager::OnSetUnitStatus);
  _listeners.Add(UpdateStatusUnit, [this](const Ptr<UnitDescriptor>& descriptor) {
    if (const Ref<Unit> unit = GetUnit(descriptor->UnitId)) unit->UpdateValues(*descriptor);
  });
  _listeners.Add(UpdateUnitOnSwitchEvent, [this](const Ptr<UnitDescriptor>& descriptor) {
    if (const Ref<Unit> unit = GetUnit(descriptor->UnitId)) {
      unit->UpdateAttributeValues(*descriptor);
      unit->UpdateBrawlPerkPassives(*descriptor);
    }
  });
  _listeners.Add(StatusEffectChangedEvent, [this](int32_t, const Ptr<BattleEffect>& effect) {
    if (!effect) return LogWrapper::LogError("Effect is null.");
    if (const Ref<Unit> unit = GetUnit(effect->TargetId)) unit->ChangeEffect(effect);
  });
}

// --- Units come to the match

void UnitManager::SynchronizeMatchState(const std::vector<Ptr<UnitDescriptor>>& units) {
  _unitDescriptors.clear();
  for (const auto& unit : units) _unitDescriptors.emplace(unit->UnitId, unit);
}

void UnitManager::FinalizeRejoin() {
  std::vector<Ptr<UnitDescriptor>> units;
  for (const auto& [unitId, descriptor] : _unitDescriptors) {
    if (const Ref<Unit> unit = GetUnit(unitId)) unit->UpdateValues(*descriptor);
    units.push_back(descriptor);
  }
  const auto parameters = New<Parameters>();
  parameters->addParam(MatchUpdateParameters::UNITS, units);
  EventDelegate::FireAddUnitsToMatch(parameters);
}

void UnitManager::OnAddUnitsToMatch(const std::vector<Ptr<UnitDescriptor>>& units) {
  EventDelegate::FireUnloadUnnecessaryBundle(units);
  for (const auto& descriptor : units) {
    if (_units.contains(descriptor->UnitId) || IsUnitLoading(descriptor->UnitId)) continue;
    const auto creature = DataManager::Instance().GetCreatureData(descriptor->CreatureId);
    if (!creature) continue;
    _unitsLoading.insert(descriptor->UnitId);
    _unitFactory->CreateUnit(
        descriptor, creature,
        [this](const Ref<Unit>& unit, const Ptr<UnitDescriptor>& loaded) { OnUnitLoaded(unit, loaded); });
  }
}

void UnitManager::OnUnitLoaded(const Ref<Unit>& unit, const Ptr<UnitDescriptor>& descriptor) {
  if (!unit) return;
  _units[unit->Id] = unit;
  _unitsLoading.erase(unit->Id);
  EventDelegate::OnUnitAddedToMatch(unit->Id);
  OnSetUnitStatus(descriptor);
  unit->InitialPoints = descriptor->Points;
  if (const auto waiting = _unitsToBePutOnBoard.extract(unit->Id)) {
    PutUnitOnBoard(unit, unit->PlayerSeatId, waiting.mapped());
  } else {
    EventDelegate::OnUnitSetEnable(unit->Id, false);
  }
}

// --- Units come to the board and leave it

void UnitManager::OnAddUnitToBoard(int64_t playerSeatId, int32_t unitId, Placement placement) {
  if (IsUnitLoading(unitId)) {
    _unitsToBePutOnBoard.emplace(unitId, placement);
  } else {
    PutUnitOnBoard(GetUnit(unitId), playerSeatId, placement);
  }
}

void UnitManager::PutUnitOnBoard(const Ref<Unit>& unit, int64_t playerSeatId, Placement placement) {
  if (!unit) return LogWrapper::LogError("A unit that isn't in the match was to be put on the board.");
  const bool staysDown = unit->IsDead() && (IsBrawl() || MatchController::Instance().IsCatchingUp());
  unit->State = staysDown ? UnitState::DEAD : UnitState::ON_BOARD;
  unit->PlayerSeatId = playerSeatId;
  EventDelegate::OnAddUnitOnTheBoard(unit, placement.IsSwapping, placement.Instantly);
  if (!placement.Instantly) return;  // the playback shows how it comes
  if (placement.IsSwapping) EventDelegate::FireUnlockAbilitySlotsUi();
  if (!(IsBrawl() && staysDown)) EventDelegate::OnUnitSetVisible(unit->Id, true);
  EventDelegate::OnUnitAddedToBoard(unit->Id);
}

void UnitManager::OnRemoveUnitFromBoard(int32_t unitId, Placement placement) {
  const Ref<Unit> unit = GetUnit(unitId);
  if (!unit) return;
  if (placement.Instantly) return RemoveAtOnce(unit);
  if (unit->IsDead()) {
    const bool isTeamMode = MatchController::Instance().Settings.IsTeamMode();
    if (unit->State == UnitState::DEAD_AND_NOT_ON_BOARD) return;
    if (unit->State == UnitState::DEAD && isTeamMode) return;
    unit->State = UnitState::DEAD;
    EventDelegate::OnTriggerDeath(unitId);
  } else if (placement.IsSwapping) {
    EventDelegate::FireRemoveUnitFromBoardCompletedEvent(unit);
  } else {
    unit->State = UnitState::IN_HAND;
    EventDelegate::OnTriggerSwapOut(unitId);
  }
}

void UnitManager::RemoveAtOnce(const Ref<Unit>& unit) {
  unit->State = unit->IsDead() ? UnitState::DEAD : UnitState::IN_HAND;
  EventDelegate::OnRemoveAllVfxEffect(unit->Id, false);
  EventDelegate::FireRemoveVfxSwapEvent(unit->Id);
  EventDelegate::FireTriggerRemoveVfxOnEscape(unit->Id);
  EventDelegate::OnUnitSetVisible(unit->Id, false);
  EventDelegate::FireRemoveUnitFromBoardCompletedEvent(unit);
}

// --- Units change

void UnitManager::OnSetUnitStatus(const Ptr<UnitDescriptor>& descriptor) {
  if (const Ref<Unit> unit = GetUnit(descriptor->UnitId)) {
    // Only the playback puts units on the board and takes them off.
    if (unit->State != UnitState::ON_BOARD && descriptor->State != UnitState::ON_BOARD)
      unit->State = descriptor->State;
    unit->UpdateAttributeValues(*descriptor);
    unit->CurrentHp = descriptor->Hp;
    unit->Level = descriptor->Level;
    unit->Points = descriptor->Points;
    unit->CriticalMultiplier = descriptor->CriticalMultiplier;
    for (const auto& effect : descriptor->StatusEffects) {
      const auto duration = effect.As<BattleEffectDuration>();
      if (!unit->AddEffect(effect) && duration && !duration->IsPassive) unit->ChangeEffect(effect);
    }
  }
  EventDelegate::FireUnitStatusUpdatedEvent(descriptor);
}

void UnitManager::OnSpeedsChanged(const std::vector<Ptr<SpeedValueCause>>& speeds) {
  for (const auto& [unitId, unit] : _units) {
    unit->IsFastest = false;
    unit->Speed = -1;
    for (const auto& speed : speeds) {
      if (speed->UnitId == unitId) unit->Speed = speed->SpeedValue;
    }
  }
  const Units fighting = GetAliveUnitsOnBoard();
  const auto fastest =
      std::ranges::max_element(fighting, {}, [](const Ref<Unit>& unit) { return RankOf(*unit); });
  if (fastest != fighting.end() && (*fastest)->Speed > 0) (*fastest)->IsFastest = true;

  const MatchController& match = MatchController::Instance();
  const auto isOpponent = [&](const Ref<Unit>& unit) {
    return match.GetAccountTeamIndex(unit->PlayerId) == match.GetOpponentTeamIndex();
  };
  const auto opponent = std::ranges::find_if(fighting.rbegin(), fighting.rend(), isOpponent);
  if (opponent != fighting.rend()) EventDelegate::FireShowSpeedCardSlot(*opponent);
}

// --- Questions

template <class Fits>
UnitManager::Units UnitManager::Find(Fits fits) const {
  Units found;
  for (const auto& [unitId, unit] : _units) {
    if (unit && fits(*unit)) found.push_back(unit);
  }
  return found;
}

template <class Fits>
Ref<Unit> UnitManager::FindFirst(Fits fits) const {
  const Units found = Find(fits);
  return found.empty() ? nullptr : found.front();
}

Ref<Unit> UnitManager::GetUnit(int32_t unitId) const {
  const auto unit = _units.find(unitId);
  return unit == _units.end() ? nullptr : unit->second;
}

UnitManager::Units UnitManager::GetUnitsOnBoard() const { return Find(IsOnBoard); }

UnitManager::Units UnitManager::GetUnitsOnBoardOrDead() const {
  return Find(
      [](const Unit& unit) { return IsOnBoard(unit) || unit.State == UnitState::DEAD_AND_NOT_ON_BOARD; });
}

UnitManager::Units UnitManager::GetAliveUnitsOnBoard() const {
  return Find([](const Unit& unit) { return unit.State == UnitState::ON_BOARD; });
}

UnitManager::Units UnitManager::GetUnitsOnBoardForAccountId(int64_t accountId) const {
  return Find([&](const Unit& unit) { return IsOnBoard(unit) && unit.PlayerId == accountId; });
}

Ref<Unit> UnitManager::GetFirstUnitOnBoardForAccountId(int64_t accountId) const {
  return FindFirst([&](const Unit& unit) { return IsOnBoard(unit) && unit.PlayerId == accountId; });
}

Ref<Unit> UnitManager::GetUnitOnBoardForPlayerSeatId(int64_t playerSeatId) const {
  return FindFirst([&](const Unit& unit) { return IsOnBoard(unit) && unit.PlayerSeatId == playerSeatId; });
}

Ref<Unit> UnitManager::GetUnitForPlayerSeatId(int64_t playerSeatId) const {
  return FindFirst([&](const Unit& unit) { return unit.PlayerSeatId == playerSeatId; });
}

UnitManager::Units UnitManager::GetUnitsForAccountId(int64_t accountId) const {
  return Find([&](const Unit& unit) { return unit.PlayerId == accountId; });
}

UnitManager::Units UnitManager::GetUnitsForPlayerSeatId(int64_t playerSeatId) const {
  return Find([&](const Unit& unit) { return unit.PlayerSeatId == playerSeatId; });
}

UnitSize UnitManager::GetLargestSize() const {
  UnitSize largest = UnitSize::Small;
  for (const auto& [unitId, unit] : _units) largest = std::max(largest, unit->GetSize());
  return largest;
}

UnitSize UnitManager::GetLowestSize() const {
  UnitSize lowest = UnitSize::Large;
  for (const auto& [unitId, unit] : _units) lowest = std::min(lowest, unit->GetSize());
  return lowest;
}

}  // namespace Zal
