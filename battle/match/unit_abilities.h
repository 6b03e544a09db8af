// What a creature of a battle can do now: by its record, its round, the levels that unlock abilities, and the two
// things that change abilities during a battle, revenge and health thresholds.
//
//   if (unit.Abilities().IsThresholdAbilityAvailable(index)) …
//
// Abilities are numbered from 0 through those of the round; the special ones have the numbers of AbilityIndexes
// (battle/model/ability_result.h). Everything answers none, 0 or false for what the creature doesn't have.
#pragma once
#include "data/records/abilities/ability_item.h"

namespace Zal {

class Unit;

class UnitAbilities {
 public:
  explicit UnitAbilities(const Unit& unit) : _unit(unit) {}

  // --- Abilities
  std::vector<Ptr<AbilityItem>> Items() const;
  std::vector<Ptr<AbilityStaticData>> AbilityDataList() const;
  int32_t GetAbilityCount() const { return static_cast<int32_t>(Items().size()); }
  // Also the special ones.
  Ptr<AbilityItem> GetAbilityItem(int32_t abilityIndex) const;
  Ptr<AbilityItem> GetAbilityItem(int32_t abilityIndex, int32_t round) const;
  Ptr<AbilityStaticData> GetAbilityStaticData(int32_t abilityIndex) const;
  Ptr<AbilityStaticData> GetAbilityStaticData(int32_t abilityIndex, int32_t round) const;
  // An ability that was played, in the form that it has now: by its number, or a reactive passive by its GUID when the
  // number is below 0.
  Ptr<AbilityStaticData> GetNormalOrReactivePassiveAbilityStaticData(
      int32_t abilityIndex, const std::string& reactivePassiveGuid) const;
  // It wasn't chosen, but answers something, or comes with a swap.
  bool IsResponse(int32_t abilityIndex, const std::string& reactivePassiveGuid) const;

  // --- Passives, with those of its prestige level
  std::vector<DataLink<ReactivePassiveStaticData>> ReactivePassives() const;
  std::vector<DataLink<PassiveStaticData>> Passives() const;
  Ptr<ReactivePassiveStaticData> GetReactivePassiveData(const std::string& reactivePassiveGuid) const;
  Ptr<AbilityStaticData> GetReactivePassiveAbilityStaticData(const std::string& reactivePassiveGuid) const;
  bool IsFromPrestige(const std::string& reactivePassiveGuid) const;
  // The passive that lets it strike back, or strike those who escape.
  Ptr<PassiveStaticData> GetUsableResponseAbility() const;
  Ptr<PassiveStaticData> GetOnEscapePassiveAbility() const;

  // --- Whether it has what an answer of the server speaks of
  bool CanExecuteAbility(int32_t abilityIndex, const std::string& reactivePassiveGuid) const;
  bool CanExecuteSpecialAbility(int32_t abilityIndex) const;
  bool CanExecuteReactivePassive(const std::string& reactivePassiveGuid) const;
  bool DoesSpecialAbilityRequireChargeUp(int32_t abilityIndex) const;

  // --- Rounds
  int32_t GetRoundCount() const;
  bool IsLastRound() const;
  int32_t GetCurrentRoundHp() const;

  // --- Revenge: an ability that is another one while its owner's seat is on revenge
  bool HasRevengeAbility() const;
  bool IsAbilityRevenge(int32_t abilityIndex) const;
  RevengeDisplay GetRevengeDisplay() const;

  // --- Thresholds: an ability that depends on the health with which the turn began
  bool IsAbilityThreshold(int32_t abilityIndex) const;
  // The health at which it changes.
  int32_t GetThresholdValue(const ThresholdAbilityItem& item) const;
  bool IsInsideThreshold(const ThresholdAbilityItem& item) const;
  bool IsOutsideThreshold(const ThresholdAbilityItem& item) const { return !IsInsideThreshold(item); }
  // Its better form is the one that counts.
  bool IsThresholdAbilityEmpowered(const ThresholdAbilityItem& item) const;
  bool IsThresholdAbilityEmpowered(int32_t abilityIndex) const;
  // These two are true as well without a threshold, or without the ability.
  bool IsThresholdAbilityAvailable(int32_t abilityIndex) const;
  bool IsSwapInAbilityActive() const;
  // Above or below the line, whatever the ability makes of it; Full for one without a threshold.
  ThresholdDisplay GetThresholdDisplay(int32_t abilityIndex) const;
  ThresholdDisplay GetThresholdDisplay(const Ptr<AbilityItem>& item) const;

 private:
  const CreatureStaticData* Record() const;
  Ptr<ThresholdAbilityItem> ThresholdItem(int32_t abilityIndex) const;
  bool IsUsable(const ThresholdAbilityItem& item) const;

  const Unit& _unit;
};

}  // namespace Zal
