#include "battle/match/unit_abilities.h"

#include <algorithm>
#include <cmath>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/ability_result.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

template <class T>
bool HasItem(const std::vector<Ptr<AbilityItem>>& items) {
  return std::ranges::any_of(items, [](const auto& item) { return bool(item.template As<T>()); });
}

Ptr<AbilityStaticData> AbilityOf(const Ptr<AbilityItem>& item) {
  return item ? item->Ability.GetNoWarning() : nullptr;
}

}  // namespace

// The record, if it has the present round.
const CreatureStaticData* UnitAbilities::Record() const {
  const CreatureStaticData* record = _unit.CreatureData().Get();
  return record && _unit.CurrentRound < GetRoundCount() ? record : nullptr;
}

std::vector<Ptr<AbilityItem>> UnitAbilities::Items() const {
  const CreatureStaticData* record = Record();
  if (!record) return {};
  return CreaturePrestigeHelper::GetAbilities(*record, _unit.CurrentRound, _unit.MilestoneLevel,
                                              _unit.CreaturePrestigeLevel, _unit.PrestigeAbilitySwapIndex);
}

std::vector<Ptr<AbilityStaticData>> UnitAbilities::AbilityDataList() const {
  std::vector<Ptr<AbilityStaticData>> abilities;
  for (const auto& item : Items()) abilities.push_back(AbilityOf(item));
  return abilities;
}

Ptr<AbilityItem> UnitAbilities::GetAbilityItem(int32_t abilityIndex) const {
  return GetAbilityItem(abilityIndex, _unit.CurrentRound);
}

Ptr<AbilityItem> UnitAbilities::GetAbilityItem(int32_t abilityIndex, int32_t round) const {
  if (round < 0 || round >= GetRoundCount()) return nullptr;
  const CreatureStaticData& record = *_unit.CreatureData();
  const int32_t milestone = _unit.MilestoneLevel;
  switch (abilityIndex) {
    case AbilityIndexes::COUNTER_ATTACK:
      return record.GetAbilityResponseData(round, milestone);
    case AbilityIndexes::SWAP_IN:
      return record.GetSwapInAbilityData(round, milestone);
    case AbilityIndexes::ON_OPPONENT_ESCAPE:
      return record.GetAbilityOnOpponentEscapeData(round, milestone);
    default:
      const auto items = CreaturePrestigeHelper::GetAbilities(
          record, round, milestone, _unit.CreaturePrestigeLevel, _unit.PrestigeAbilitySwapIndex);
      const bool exists = abilityIndex >= 0 && abilityIndex < static_cast<int32_t>(items.size());
      return exists ? items[abilityIndex] : nullptr;
  }
}

Ptr<AbilityStaticData> UnitAbilities::GetAbilityStaticData(int32_t abilityIndex) const {
  return AbilityOf(GetAbilityItem(abilityIndex));
}

Ptr<AbilityStaticData> UnitAbilities::GetAbilityStaticData(int32_t abilityIndex, int32_t round) const {
  return AbilityOf(GetAbilityItem(abilityIndex, round));
}

Ptr<AbilityStaticData> UnitAbilities::GetNormalOrReactivePassiveAbilityStaticData(
    int32_t abilityIndex, const std::string& reactivePassiveGuid) const {
  if (abilityIndex < 0) return GetReactivePassiveAbilityStaticData(reactivePassiveGuid);
  const auto item = GetAbilityItem(abilityIndex);
  return item ? item->GetAbility(GetThresholdDisplay(item), GetRevengeDisplay()).GetNoWarning() : nullptr;
}

bool UnitAbilities::IsResponse(int32_t abilityIndex, const std::string& reactivePassiveGuid) const {
  return abilityIndex >= 0 ? CanExecuteSpecialAbility(abilityIndex) : !reactivePassiveGuid.empty();
}

std::vector<DataLink<ReactivePassiveStaticData>> UnitAbilities::ReactivePassives() const {
  const CreatureStaticData* record = Record();
  if (!record) return {};
  auto passives = record->GetReactivePassiveList(_unit.CurrentRound, _unit.MilestoneLevel);
  const auto more =
      CreaturePrestigeHelper::GetPrestigeBonusReactivePassiveList(*record, _unit.CreaturePrestigeLevel);
  passives.insert(passives.end(), more.begin(), more.end());
  return passives;
}

std::vector<DataLink<PassiveStaticData>> UnitAbilities::Passives() const {
  const CreatureStaticData* record = Record();
  if (!record) return {};
  auto passives = record->GetPassiveListData(_unit.CurrentRound, _unit.MilestoneLevel);
  const auto more = CreaturePrestigeHelper::GetPrestigeBonusPassiveList(*record, _unit.CreaturePrestigeLevel);
  passives.insert(passives.end(), more.begin(), more.end());
  return passives;
}

Ptr<ReactivePassiveStaticData> UnitAbilities::GetReactivePassiveData(
    const std::string& reactivePassiveGuid) const {
  if (reactivePassiveGuid.empty()) return nullptr;
  for (const auto& link : ReactivePassives()) {
    if (link.Guid != reactivePassiveGuid) continue;
    if (const auto passive = link.GetNoWarning()) return passive;
  }
  return nullptr;
}

Ptr<AbilityStaticData> UnitAbilities::GetReactivePassiveAbilityStaticData(
    const std::string& reactivePassiveGuid) const {
  const auto passive = GetReactivePassiveData(reactivePassiveGuid);
  return passive ? AbilityOf(passive->Ability) : nullptr;
}

bool UnitAbilities::IsFromPrestige(const std::string& reactivePassiveGuid) const {
  const CreatureStaticData* record = Record();
  if (!record) return false;
  const auto gained =
      CreaturePrestigeHelper::GetPrestigeBonusReactivePassiveList(*record, _unit.CreaturePrestigeLevel);
  return Engine::Contains(gained, reactivePassiveGuid, &DataLink<ReactivePassiveStaticData>::Guid);
}

namespace {

template <class Behavior>
Ptr<PassiveStaticData> FindPassive(const std::vector<DataLink<PassiveStaticData>>& passives) {
  for (const auto& link : passives) {
    const auto passive = link.GetNoWarning();
    if (passive && passive->Behavior.GetNoWarning().template As<Behavior>()) return passive;
  }
  return nullptr;
}

}  // namespace

Ptr<PassiveStaticData> UnitAbilities::GetUsableResponseAbility() const {
  return FindPassive<BehaviorEffectDurationCounterAttackData>(Passives());
}

Ptr<PassiveStaticData> UnitAbilities::GetOnEscapePassiveAbility() const {
  return FindPassive<BehaviorEffectDurationOnOpponentEscapeData>(Passives());
}

bool UnitAbilities::CanExecuteAbility(int32_t abilityIndex, const std::string& reactivePassiveGuid) const {
  if (CanExecuteSpecialAbility(abilityIndex)) return true;
  if (abilityIndex >= 0 && abilityIndex < GetAbilityCount()) return true;
  return CanExecuteReactivePassive(reactivePassiveGuid);
}

bool UnitAbilities::CanExecuteSpecialAbility(int32_t abilityIndex) const {
  if (AbilityIndexes::IsMainAbility(abilityIndex)) return false;
  const auto item = GetAbilityItem(abilityIndex);
  return item && !item->Ability.Guid.empty();
}

bool UnitAbilities::CanExecuteReactivePassive(const std::string& reactivePassiveGuid) const {
  if (reactivePassiveGuid.empty()) return false;
  return std::ranges::any_of(ReactivePassives(),
                             [&](const auto& link) { return link.Guid == reactivePassiveGuid; });
}

bool UnitAbilities::DoesSpecialAbilityRequireChargeUp(int32_t abilityIndex) const {
  if (!AbilityIndexes::IsMainAbility(abilityIndex)) return false;
  const auto ability = GetAbilityStaticData(abilityIndex);
  return ability && ability->ChargeUp > 0;
}

int32_t UnitAbilities::GetRoundCount() const {
  const auto& record = _unit.CreatureData();
  return record ? static_cast<int32_t>(record->RoundDataList.size()) : 0;
}

bool UnitAbilities::IsLastRound() const { return _unit.CurrentRound + 1 >= GetRoundCount(); }

int32_t UnitAbilities::GetCurrentRoundHp() const {
  return GetRoundCount() > 0 ? _unit.CreatureData()->GetHp(_unit.CurrentRound) : 0;
}

bool UnitAbilities::HasRevengeAbility() const { return HasItem<RevengeAbilityItem>(Items()); }

bool UnitAbilities::IsAbilityRevenge(int32_t abilityIndex) const {
  return AbilityIndexes::IsMainAbility(abilityIndex) &&
         bool(GetAbilityItem(abilityIndex).As<RevengeAbilityItem>());
}

RevengeDisplay UnitAbilities::GetRevengeDisplay() const {
  return MatchController::Instance().IsOnRevenge(_unit.PlayerSeatId) ? RevengeDisplay::Revenge
                                                                     : RevengeDisplay::Normal;
}

Ptr<ThresholdAbilityItem> UnitAbilities::ThresholdItem(int32_t abilityIndex) const {
  return AbilityIndexes::IsMainAbility(abilityIndex) ? GetAbilityItem(abilityIndex).As<ThresholdAbilityItem>()
                                                     : nullptr;
}

bool UnitAbilities::IsAbilityThreshold(int32_t abilityIndex) const {
  return bool(ThresholdItem(abilityIndex));
}

int32_t UnitAbilities::GetThresholdValue(const ThresholdAbilityItem& item) const {
  return static_cast<int32_t>(
      std::floor(item.GetThresholdValue() * static_cast<float>(_unit.CurrentRoundMaxHp)));
}

bool UnitAbilities::IsInsideThreshold(const ThresholdAbilityItem& item) const {
  const bool isBelow = GetThresholdValue(item) >= _unit.HpWhenTurnBegan();
  return isBelow == (item.ThresholdCondition == ThresholdAbilityItem::ThresholdHealthCondition::Lower);
}

bool UnitAbilities::IsThresholdAbilityEmpowered(const ThresholdAbilityItem& item) const {
  if (_unit.HpWhenTurnBegan() < 1) return false;
  return !item.OverrideThresholdAbility.Guid.empty() == IsInsideThreshold(item);
}

bool UnitAbilities::IsThresholdAbilityEmpowered(int32_t abilityIndex) const {
  const auto item = ThresholdItem(abilityIndex);
  return item && IsThresholdAbilityEmpowered(*item);
}

// Inside its threshold, an ability without another form can't be used.
bool UnitAbilities::IsUsable(const ThresholdAbilityItem& item) const {
  return IsOutsideThreshold(item) || !item.OverrideThresholdAbility.Guid.empty();
}

bool UnitAbilities::IsThresholdAbilityAvailable(int32_t abilityIndex) const {
  const auto item = ThresholdItem(abilityIndex);
  return !item || _unit.HpWhenTurnBegan() <= 0 || IsUsable(*item);
}

bool UnitAbilities::IsSwapInAbilityActive() const {
  const auto item = GetAbilityItem(AbilityIndexes::SWAP_IN).As<ThresholdAbilityItem>();
  return !item || IsUsable(*item);
}

ThresholdDisplay UnitAbilities::GetThresholdDisplay(int32_t abilityIndex) const {
  return GetThresholdDisplay(ThresholdItem(abilityIndex));
}

ThresholdDisplay UnitAbilities::GetThresholdDisplay(const Ptr<AbilityItem>& item) const {
  const auto threshold = item.As<ThresholdAbilityItem>();
  if (!threshold) return ThresholdDisplay::Full;
  const int32_t hp = _unit.HpWhenTurnBegan() < 0 ? _unit.CurrentHp : _unit.HpWhenTurnBegan();
  return GetThresholdValue(*threshold) < hp ? ThresholdDisplay::Secure : ThresholdDisplay::Threatened;
}

}  // namespace Zal
