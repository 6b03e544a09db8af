/*
 * Gives the creature filters their data keys and turns what they ask for into localized names. A
 * requirement reaches these texts through CreatureCategoryFilterList, which joins those of its
 * filters, while FindSpecific lets it learn whether creatures are named one by one.
 */
#include "data/records/achievements/creature_filters.h"

#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void CreatureCategorySpecific::Describe(Fields& fields) { fields("ccs", SpecificCreaturesList); }
void CreatureCategoryRarity::Describe(Fields& fields) { fields("ccrd", RarityData); }
void CreatureCategoryClass::Describe(Fields& fields) { fields("cccd", CreatureClass); }
void CreatureCategoryIsTiny::Describe(Fields& fields) { fields("ccsbt", ShouldBeTiny); }
void CreatureCategoryIsTracked::Describe(Fields& fields) { fields("ccsbtr", ShouldBeTracked); }
void CreatureCategoryHybridType::Describe(Fields& fields) { fields("ccht", HybridType); }
void CreatureCategoryHasAbility::Describe(Fields& fields) { fields("abl", AbilityDataList); }
void CreatureCategoryFilterList::Describe(Fields& fields) { fields("ccfl", CreatureFilters); }

std::vector<std::string> CreatureCategorySpecific::GetDynamicSubstrings() const {
  std::vector<std::string> names;
  for (const auto& species : SpecificCreaturesList) {
    // GetOrDefault is dereferenced without a check, so it must yield a record. Each link adds one
    // entry, and the names keep the list's order.
    names.push_back(Localize(species.GetOrDefault()->LocalizedKeyName));
  }
  return names;
}

std::vector<std::string> CreatureCategoryRarity::GetDynamicSubstrings() const {
  // LocalizedName is a key, not a text, so the suffix goes on before the lookup and a lowercase
  // entry must exist for each rarity in use.
  return {Localize(RarityData.GetOrDefault()->LocalizedName + "_LOWERCASE")};
}

std::vector<std::string> CreatureCategoryClass::GetDynamicSubstrings() const {
  std::vector<std::string> names;
  for (const auto& link : CreatureClass) {
    // The type needs Zal:: because the member CreatureClass hides it here.
    const Ptr<Zal::CreatureClass> creatureClass = link.Get();
    // A class with two elements is skipped, so a filter made up of mixed classes adds no value at
    // all and later values move forward.
    if (creatureClass && creatureClass->Elements.size() == 1) {
      names.push_back(Localize(creatureClass->NameLocId));
    }
  }
  return names;
}

std::vector<std::string> CreatureCategoryIsTiny::GetDynamicSubstrings() const {
  return {Localize("IDS_FLOCK_LOWERCASE")};
}

std::vector<std::string> CreatureCategoryHasAbility::GetDynamicSubstrings() const {
  std::vector<std::string> names;
  for (const auto& link : AbilityDataList) {
    // Abilities that don't resolve are left out, so there may be fewer names than links.
    if (const auto ability = link.Get()) names.push_back(Localize(ability->Name + "_LOWERCASE"));
  }
  return names;
}

// Stops at the first filter of this type; a second one is not seen by callers that check how many
// species are named.
Ptr<CreatureCategorySpecific> CreatureCategoryFilterList::FindSpecific() const {
  for (const auto& filter : CreatureFilters) {
    if (Ptr<CreatureCategorySpecific> specific = filter.As<CreatureCategorySpecific>()) return specific;
  }
  return nullptr;
}

}  // namespace Zal
