/*
 * Reads the settings shared by trial isles and picks the icon for an objective or a rule.
 * Objectives are matched by kind: the battle and drone getters each hold a table from kind to icon
 * field, and FindIcon searches it on their behalf. Rules are matched by the interfaces that a
 * constraint implements, tested one after another. Where nothing matches, the getters return an
 * empty optional, so callers must be ready to show no icon.
 */
#include "data/records/map/isle_config.h"

#include <algorithm>

#include "data/records/battles/constraint_kinds.h"

namespace Zal {

// The short keys are the names under which stored text holds these fields, so changing one cuts
// the field off from text written with the old key.
void IsleConfig::Describe(Fields& fields) {
  fields("dd", DroneSessionDuration);
  fields("mdhps", MaxDroneHitsPerSession);
  fields("udt", UpsellDartsThreshold);
  fields("rsc", RestoreCost);
  fields("csc", NbOfCreaturesUsedInScalingCalculation);
  fields("dti", DamageTakenSOIcon);
  fields("ddi", DamageDealSOIcon);
  fields("dli", DinoLostSOIcon);
  fields("hcli", HasCreatureOfLevelSOIcon);
  fields("hci", HasCreatureInTeamSOIcon);
  fields("uai", UseAbilitySOIcon);
  fields("ueci", UseExactNumberOfCreatureSOIcon);
  fields("uoci", UseOnlyCreatureOfLevelSOIcon);
  fields("uosi", UseOnlySpecificCreatureSOIcon);
  fields("usi", UseSwapSOIcon);
  fields("dcdi", DroneCollectDnaIcon);
  fields("dcdldi", DroneCollectDnaLimitedDartsIcon);
  fields("dcdhi", DroneConsecutiveDirectHitsIcon);
  fields("ddhi", DroneDirectHitsIcon);
  fields("ddhldi", DroneDirectHitsLimitedDartsIcon);
  fields("ari", AbilityRuleIcon);
  fields("cri", ClassRuleIcon);
  fields("lri", LevelRuleIcon);
  fields("rarui", RarityRuleIcon);
  fields("rerei", ResistanceRuleIcon);
  fields("srei", StatRuleIcon);
  fields("sepi", StartEndPopupImage);
  fields("hastsp", HoursAfterStartToShowPopup);
  fields("spc", StartPopupCooldownInHours);
  fields("hbetsp", HoursBeforeEndToShowPopup);
  fields("epc", EndPopupCooldownInHours);
}

namespace {

using Icon = std::pair<SpecialObjectiveKind, ImageLink IsleConfig::*>;

// The table holds pointers to members instead of links, so the same constant table works with
// whichever config is passed in.
std::optional<AssetIdentifier> FindIcon(const IsleConfig& config, std::span<const Icon> icons,
                                        const Ptr<IOTSpecialObjectiveData>& objective) {
  // A missing objective is searched for as Other. Neither table has a row for that kind, so the
  // result is empty and the objective is not dereferenced.
  const auto icon =
      std::ranges::find(icons, objective ? objective->GetKind() : SpecialObjectiveKind::Other, &Icon::first);
  // The arrow binds tighter than the member access, so the field is picked from the row first and
  // then read from config. For DroneDirectHits in the drone table that is DroneDirectHitsIcon.
  return icon == icons.end() ? std::nullopt : (config.*icon->second).GetNoWarning();
}

}  // namespace

std::optional<AssetIdentifier> IsleConfig::GetBattleRequirementIcon(
    const Ptr<IOTSpecialObjectiveData>& objective) const {
  using Kind = SpecialObjectiveKind;
  // A new kind of battle objective needs a row here as well as its field and its key in Describe;
  // without the row it gets no icon.
  static constexpr Icon ICONS[] = {
      {Kind::DamageTakenDuringBattle, &IsleConfig::DamageTakenSOIcon},
      {Kind::DealDamageDuringBattle, &IsleConfig::DamageDealSOIcon},
      {Kind::DinoLostDuringBattle, &IsleConfig::DinoLostSOIcon},
      {Kind::HasCreatureOfLevelInTeam, &IsleConfig::HasCreatureOfLevelSOIcon},
      {Kind::HasCreaturesInTeam, &IsleConfig::HasCreatureInTeamSOIcon},
      {Kind::UseAbilityDuringBattle, &IsleConfig::UseAbilitySOIcon},
      {Kind::UseExactNumberOfCreature, &IsleConfig::UseExactNumberOfCreatureSOIcon},
      {Kind::UseOnlyCreatureOfLevel, &IsleConfig::UseOnlyCreatureOfLevelSOIcon},
      {Kind::UseOnlySpecificCreatures, &IsleConfig::UseOnlySpecificCreatureSOIcon},
      {Kind::UseSwapDuringBattle, &IsleConfig::UseSwapSOIcon}};
  return FindIcon(*this, ICONS, objective);
}

std::optional<AssetIdentifier> IsleConfig::GetDroneRequirementIcon(
    const Ptr<IOTSpecialObjectiveData>& objective) const {
  using Kind = SpecialObjectiveKind;
  // Drone kinds are listed apart from those of battles, so asking the wrong getter yields nothing
  // instead of an icon that doesn't fit.
  static constexpr Icon ICONS[] = {
      {Kind::DroneCollectDna, &IsleConfig::DroneCollectDnaIcon},
      {Kind::DroneCollectDnaLimitedDarts, &IsleConfig::DroneCollectDnaLimitedDartsIcon},
      {Kind::DroneConsecutiveDirectHits, &IsleConfig::DroneConsecutiveDirectHitsIcon},
      {Kind::DroneDirectHits, &IsleConfig::DroneDirectHitsIcon},
      {Kind::DroneDirectHitsLimitedDarts, &IsleConfig::DroneDirectHitsLimitedDartsIcon}};
  return FindIcon(*this, ICONS, objective);
}

std::optional<AssetIdentifier> IsleConfig::GetRuleIcon(const Ptr<IConstraint>& constraint) const {
  // The order decides when a constraint implements several of these interfaces: one for both level
  // and rarity gets the level icon, because that test comes first.
  if (constraint.As<IAbilityConstraint>()) return AbilityRuleIcon.GetNoWarning();
  if (constraint.As<IClassConstraint>()) return ClassRuleIcon.GetNoWarning();
  if (constraint.As<ILevelConstraint>()) return LevelRuleIcon.GetNoWarning();
  if (constraint.As<IRarityConstraint>()) return RarityRuleIcon.GetNoWarning();
  if (constraint.As<IResistanceConstraint>()) return ResistanceRuleIcon.GetNoWarning();
  if (constraint.As<IStatConstraint>()) return StatRuleIcon.GetNoWarning();
  return std::nullopt;
}

}  // namespace Zal
