#include "data/records/battles/tournament_rule_data.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

void TournamentClassForbiddenRuleData::Describe(Fields& fields) { fields("cls", ClassForbidden); }
void TournamentClassOnlyRuleData::Describe(Fields& fields) { fields("cls", ClassAllowed); }
void TournamentRarityRuleData::Describe(Fields& fields) { fields("ra", RaritiesAllowed); }

void TournamentRulesConfiguration::Describe(Fields& fields) {
  fields("trclri", LevelRestrictionIcon);
  fields("trchri", HybridRuleIcon);
  fields("trcrri", RarityRuleIcon);
  fields("trccri", ClassRuleIcon);
  fields("trcecri", ExclCreatureRuleIcon);
  fields("trcicri", InclCreatureRuleIcon);
  fields("trcari", AbilityRuleIcon);
  fields("trcatri", AttributeRuleIcon);
  fields("trcsdri", SuddenDeathRuleIcon);
  fields("trcbtri", BalanceTeamRuleIcon);
}

std::optional<AssetIdentifier> TournamentRulesConfiguration::IconOf(
    ImageLink TournamentRulesConfiguration::* icon) {
  const auto config = GetConfiguration<TournamentRulesConfiguration>();
  return config ? ((*config).*icon).GetNoWarning() : std::nullopt;
}

namespace {

// One text for each record that a list of links leads to.
template <class T>
std::vector<std::string> TextsOf(const std::vector<DataLink<T>>& links, std::string T::* text) {
  std::vector<std::string> texts;
  for (const auto& link : links) {
    if (const Ptr<T> record = link.GetNoWarning()) texts.push_back((*record).*text);
  }
  return texts;
}

std::string ListNames(std::vector<std::string> keys) {
  for (std::string& key : keys) key = Localize(key);
  return Orvex::Join(keys, ", ");
}

std::string JoinDetails(std::string name, const std::vector<std::string>& devNames) {
  for (const std::string& devName : devNames) name += "_" + devName;
  return name;
}

bool IsHybrid(const ICreature& creature) {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  return species && species->IsHybrid();
}

}  // namespace

// Classes

bool TournamentClassRuleData::IsOfListedClass(const ICreature& creature) const {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  return species && std::ranges::any_of(GetClasses(), [&species](const auto& link) {
           const Ptr<CreatureClass> listed = link.GetNoWarning();
           return listed && species->CreatureClass()->HasOneOfElements(listed->Elements);
         });
}

std::string TournamentClassRuleData::AnalyticDetails() const {
  return JoinDetails(AnalyticName(), TextsOf(GetClasses(), &CreatureClass::DevName));
}
std::string TournamentClassRuleData::Title() const { return Localize("IDS_TOURNAMENT_CLASS_RULE_TITLE"); }
std::string TournamentClassRuleData::LongDescription() const {
  return Description() + ListNames(TextsOf(GetClasses(), &CreatureClass::NameLocId));
}
std::optional<AssetIdentifier> TournamentClassRuleData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::ClassRuleIcon);
}
std::string TournamentClassForbiddenRuleData::Description() const {
  return Localize("IDS_TOURNAMENT_CLASS_FORBIDDEN_RULE_DESC");
}
std::string TournamentClassOnlyRuleData::Description() const {
  return Localize("IDS_TOURNAMENT_CLASS_RULE_DESC");
}

// Rarities

bool TournamentRarityRuleData::IsCreatureValid(const ICreature& creature) const {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  return species && Engine::Contains(RaritiesAllowed, species->RarityData.Guid, &Link::Guid);
}

std::string TournamentRarityRuleData::AnalyticDetails() const {
  return JoinDetails(AnalyticName(), TextsOf(RaritiesAllowed, &RarityStaticData::DevName));
}
std::string TournamentRarityRuleData::Title() const { return Localize("IDS_TOURNAMENT_RARITY_RULE_TITLE"); }
std::string TournamentRarityRuleData::Description() const {
  return Localize("IDS_TOURNAMENT_RARITY_RULE_DESC");
}
std::string TournamentRarityRuleData::LongDescription() const {
  return Description() + ListNames(TextsOf(RaritiesAllowed, &RarityStaticData::LocalizedName));
}
std::optional<AssetIdentifier> TournamentRarityRuleData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::RarityRuleIcon);
}

// Hybrids

bool TournamentHybridForbiddenRuleData::IsCreatureValid(const ICreature& creature) const {
  return !IsHybrid(creature);
}
std::string TournamentHybridForbiddenRuleData::Title() const {
  return Localize("IDS_TOURNAMENT_HYBRID_RULE_TITLE");
}
std::string TournamentHybridForbiddenRuleData::Description() const {
  return Localize("IDS_TOURNAMENT_HYBRID_RULE_DESC");
}
std::optional<AssetIdentifier> TournamentHybridForbiddenRuleData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::HybridRuleIcon);
}

bool TournamentHybridOnlyRuleData::IsCreatureValid(const ICreature& creature) const {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  return species && (Orvex::EqualsIgnoringCase(species->Rarity()->DevName, "omega") || species->IsHybrid());
}
std::string TournamentHybridOnlyRuleData::Title() const {
  return Localize("IDS_TOURNAMENT_HYBRID_RULE_TITLE");
}
std::string TournamentHybridOnlyRuleData::Description() const {
  return Localize("IDS_TOURNAMENT_HYBRID_ONLY_RULE_DESC");
}
std::optional<AssetIdentifier> TournamentHybridOnlyRuleData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::HybridRuleIcon);
}

// Rules that only inform

std::string TournamentRarityRestrictionRuleData::Title() const {
  return Localize("IDS_BRAND_EVENT_RESTRICTION_TITLE");
}
std::string TournamentRarityRestrictionRuleData::Description() const {
  return Localize("IDS_BRAND_EVENT_NO_RESTRICTION");
}
std::optional<AssetIdentifier> TournamentRarityRestrictionRuleData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::BalanceTeamRuleIcon);
}

std::string SetLevelData::Title() const { return Localize("IDS_TOURNAMENT_LEVEL_RESTRICTION_TITLE"); }
std::string SetLevelData::Description() const {
  return Localize("IDS_TOURNAMENT_LEVEL_RESTRICTION_DESC_DYNAMIC", {LevelAdjustment});
}
std::optional<AssetIdentifier> SetLevelData::Icon() const {
  return TournamentRulesConfiguration::IconOf(&TournamentRulesConfiguration::LevelRestrictionIcon);
}

}  // namespace Zal
