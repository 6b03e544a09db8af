#include "ui/battle/tooltips/unit_abilities_provider.h"

#include "battle/match/match_controller.h"

namespace Zal {

UnitAbilitiesProvider::UnitAbilitiesProvider(const Unit& unit)
    : AbilityModelProvider(
          Owner{unit.CreatureData(), UnitDescriptor::ConvertLongToFloat(unit.AttackBuffed),
                float(unit.BaseHp), unit.CreaturePrestigeLevel, unit.MilestoneLevel, unit.CurrentRound,
                unit.PrestigeAbilitySwapIndex},
          AbilityDisplay{.IsOneVsOne = !MatchController::Instance().Settings.IsTeamMode(),
                         .IsInTeamBattle = MatchController::Instance().Settings.IsTeamMode()}),
      _unit(MatchController::Instance().GetUnit(unit.Id)) {}

ThresholdDisplay UnitAbilitiesProvider::GetThresholdDisplay(const AbilityItem& item) const {
  if (!_unit) return ThresholdDisplay::Full;
  for (const auto& own : _unit->Abilities().Items()) {
    if (own.Get() == &item) return _unit->Abilities().GetThresholdDisplay(own);
  }
  return ThresholdDisplay::Full;
}

RevengeDisplay UnitAbilitiesProvider::GetRevengeDisplay() const {
  return _unit ? _unit->Abilities().GetRevengeDisplay() : RevengeDisplay::Full;
}

Ptr<AbilityModel> GetActiveAbility(const Unit& unit, int32_t abilityIndex) {
  if (!unit.CreatureData() || abilityIndex < 0) return nullptr;
  const auto abilities = UnitAbilitiesProvider(unit).GetActiveAbilities();
  return abilityIndex < std::ssize(abilities) ? abilities[size_t(abilityIndex)] : nullptr;
}

AbilityModel MakeIconModel(const Unit& unit, const Ptr<AbilityItem>& item,
                           const Ptr<ReactivePassiveStaticData>& reactive) {
  AbilityModel model(item, reactive);
  model.ThresholdDisplay = unit.Abilities().GetThresholdDisplay(item);
  model.RevengeDisplay = unit.Abilities().GetRevengeDisplay();
  model.IsInTeamBattle = MatchController::Instance().Settings.IsTeamMode();
  return model;
}

void ShowThreshold(AbilityIconController& icon, const Unit& unit, const Ptr<AbilityItem>& item) {
  const auto threshold = item.As<ThresholdAbilityItem>();
  if (threshold && !unit.Abilities().IsThresholdAbilityEmpowered(*threshold))
    icon.Dim(AbilityIconController::Marker::Threshold);
}

}  // namespace Zal
