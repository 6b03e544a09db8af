#include "ui/battle/health_bars/hp_bar_speed_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/speed_value_cause.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"
#include "fx/battle/vfx_speed_transfer.h"

namespace Zal {

using namespace EventDelegate;

void HpBarSpeedController::OnEnabled() {
  _listeners.Add(UnitSpeedChanged, [this](int32_t, const std::vector<Engine::Ptr<SpeedValueCause>>& speeds) {
    OnUnitSpeedChanged(speeds);
  });
  _listeners.Add(UnitSpeedPriority, this, &HpBarSpeedController::OnUnitSpeedPriority);
  _listeners.Add(MatchPhasePreActionChoiceEnter, [this] { _priorityUnitIds.clear(); });
  _listeners.Add(MatchPhaseActionResolutionExit, this, &HpBarSpeedController::ShowAgain);
  _listeners.Add(OnAbilityExecutionEnd, [this](int32_t unitId, bool isMainAbility, bool) {
    if (isMainAbility && _priorityUnitIds.contains(unitId)) ShowAgain();
  });
  _listeners.Add(AddHealthBarEvent,
                 [this](const Engine::Ref<HealthBar>&, const Engine::Ref<Unit>&) { ShowAgain(); });
}

HpBarSpeedController::SpeedComparatorEnum HpBarSpeedController::AreUnitSpeedEqual(
    const SpeedValueCause& first, const SpeedValueCause& second) {
  using enum SpeedComparatorEnum;
  if (first.SpeedValue != second.SpeedValue)
    return first.SpeedValue > second.SpeedValue ? Unit1Faster : Unit2Faster;
  const MatchController& match = MatchController::Instance();
  const Engine::Ref<Unit> one = match.GetUnit(first.UnitId), other = match.GetUnit(second.UnitId);
  if (!one || !other) return Invalid;
  if (one->Level != other->Level) return one->Level > other->Level ? Unit1Faster : Unit2Faster;
  const auto rarityOf = [](const Unit& unit) {
    const auto rarity = unit.CreatureData() ? unit.CreatureData()->Rarity() : nullptr;
    return rarity ? rarity->Value : 0;
  };
  if (rarityOf(*one) == rarityOf(*other)) return PerfectlyEqual;
  return rarityOf(*one) > rarityOf(*other) ? Unit1Faster : Unit2Faster;
}

void HpBarSpeedController::OnUnitSpeedChanged(std::vector<Engine::Ptr<SpeedValueCause>> speeds) {
  const MatchController& match = MatchController::Instance();
  if (match.Settings.IsTeamMode()) return;  // the order of turns says it there
  const auto onBoard = match.GetUnitsOnBoard();
  std::erase_if(speeds, [&](const auto& speed) {
    return std::ranges::none_of(onBoard, [&](const auto& unit) { return unit->Id == speed->UnitId; });
  });
  if (speeds.size() < 2) return;
  std::ranges::stable_sort(speeds, std::greater(), [](const auto& speed) { return speed->SpeedValue; });
  const auto order = AreUnitSpeedEqual(*speeds[0], *speeds[1]);
  const bool isTie = order == SpeedComparatorEnum::PerfectlyEqual;
  const size_t faster = order == SpeedComparatorEnum::Unit2Faster ? 1 : 0;
  std::map<int32_t, SpeedBarTrigger> banners;
  for (size_t i = 0; i < speeds.size(); i++) {
    banners[speeds[i]->UnitId] = isTie && i < 2 ? SpeedBarTrigger::SpeedTieIn
                                 : i == faster  ? SpeedBarTrigger::SpeedTransferIncrease
                                                : SpeedBarTrigger::SpeedTransferDecrease;
  }
  if (banners == _unitsBanner) return;
  _unitsBanner = std::move(banners);
  ShowAgain();
  TellOfFaster(isTie ? 0 : speeds[faster]->UnitId);
}

void HpBarSpeedController::TellOfFaster(int32_t unitId) {
  const int32_t former = std::exchange(_fastest, unitId);
  const MatchController& match = MatchController::Instance();
  if (unitId == 0 || former == 0 || former == unitId || match.IsCatchingUp()) return;
  const bool isMine = match.IsUnitInMyTeam(unitId);
  AudioManager::Instance().PlayAudioEventOneOff(
      MakeScreenSound(isMine ? "Sfx_Speed_Faster" : "Sfx_Speed_Slower"));
  const Engine::Ref<Unit> slower = match.GetUnit(former), faster = match.GetUnit(unitId);
  if (!slower || !faster || !slower->Owner().IsActive()) return;
  FireStartSpeedTransfer(slower->Owner(), faster->Owner(),
                         isMine ? SpeedTransferType::Faster : SpeedTransferType::TransferSpeed, {});
}

void HpBarSpeedController::OnUnitSpeedPriority(int32_t unitId) {
  const Engine::Ref<Unit> unit = MatchController::Instance().GetUnit(unitId);
  if (!unit || !_priorityUnitIds.insert(unitId).second) return;
  if (!unit->IsDead() && unit->HasEffect(EffectKind::Stun)) return;
  FireTriggerVfxSpeed(unitId, SpeedBarTrigger::PriorityIn);
  FireGenerateSpeedBarText(SpeedBarTrigger::PriorityIn, unitId);
  for (const auto& [other, trigger] : _unitsBanner)
    FireUpdateHpBarSpeedBanner(
        other, other == unitId ? SpeedBarTrigger::PriorityIn : SpeedBarTrigger::FasterDisable);
}

void HpBarSpeedController::ShowAgain() {
  for (const auto& [unitId, trigger] : _unitsBanner) FireUpdateHpBarSpeedBanner(unitId, trigger);
}

}  // namespace Zal
