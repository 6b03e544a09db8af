#include "ui/team_selection/slot_validator.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "creatures/stats/aep_helper.h"
#include "session/player/player_save.h"

namespace Zal {

CreatureValidity SlotValidator::GetCreatureValidity(const Ptr<Creature>& creature,
                                                    WrongLevel wrongLevel) const {
  CreatureValidity validity{creature, true, PlayerSave::Instance().IsCreatureOwned(creature->CreatureDataId)};
  for (const auto& constraint : _constraints) {
    if (constraint->IsCreatureValidForConstraint(*creature)) continue;
    const bool isLevel = bool(constraint.As<LevelConstraint>());
    if (isLevel) validity.IsLevelValid = false;
    if (!isLevel || wrongLevel == WrongLevel::IsInvalid) validity.IsCreatureValid = false;
  }
  return validity;
}

bool SlotValidator::HasSameConstraintAs(const SlotValidator& other) const {
  return std::ranges::equal(_constraints, other._constraints, [](const auto& own, const auto& others) {
    return ConstraintHelper::DoesConstraintExistInList(own, {others});
  });
}

int32_t SlotValidator::GetRequiredLevel() const {
  for (const auto& constraint : _constraints) {
    if (const auto level = constraint.As<LevelConstraint>()) return level->Level;
  }
  return 1;
}

bool SlotValidator::ShowStatsWithAEPs(StatConstraint::StatType stat) const {
  bool hasStat = false;
  for (const auto& constraint : _constraints) {
    const auto asked = constraint.As<StatConstraint>();
    if (asked && asked->Type == stat && asked->UseStatBoostToValidate) return true;
    hasStat = hasStat || asked;
  }
  return !hasStat;
}

void SlotValidator::ShowSortedStat(CreatureCard& card, const Creature& creature,
                                   RosterSortingType sorting) const {
  StatConstraint plain;
  std::string_view icon;
  switch (sorting) {
    case RosterSortingType::Speed:
      plain.Type = StatConstraint::StatType::Speed;
      icon = AEPHelper::SPEED;
      break;
    case RosterSortingType::Health:
      plain.Type = StatConstraint::StatType::Health;
      icon = AEPHelper::HEALTH;
      break;
    case RosterSortingType::Attack:
      plain.Type = StatConstraint::StatType::Attack;
      icon = AEPHelper::ATTACK;
      break;
    default:
      return;
  }
  if (ShowStatsWithAEPs(plain.Type)) return;
  const double value = Orvex::RoundHalfToEven(plain.ValueOf(creature).value_or(0));
  card.TextBar->SetValue(std::to_string(static_cast<int64_t>(value)), icon);
  AEPHelper::SetAepTextColor(card.TextBar->Value(), 0, false, false);
}

}  // namespace Zal
