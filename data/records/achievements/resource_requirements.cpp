/*
 * Describes requirements about resources, scents, supply depots and incubators, and finds the
 * words that name what they ask for. A resource is named by its class first and then, for some
 * classes, by its type number in a table; DNA and scents carry their own keys. Incubator texts
 * join the filters' words with the name of the incubator's type. Nearly every path ends in a
 * localisation key that is looked up last.
 */
#include "data/records/achievements/resource_requirements.h"

#include "core/util/localize.h"
#include "data/records/achievements/mission_filters.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

EnumerationNames NamesOf(CollectResourceRequirement::AmountType) {
  static constexpr auto NAMES = NumberedNames("TotalCollected", "TotalExpended", "CurrentValue");
  return NAMES;
}

EnumerationNames NamesOf(CollectingIncubatorRequirement::IncubatorType) {
  static constexpr auto NAMES = NumberedNames("Any", "DailyBattle", "PVP", "Championship", "AllianceMissions",
                                              "Store", "Free", "Raid", "Tte", "PveChallenge");
  return NAMES;
}

namespace {

// Takes the place of a key when nothing fits, so the description keeps its number of values.
constexpr const char* NO_RESOURCE = "(ResourceNotFound)";

// A scent that a goal asks for needs a second name, for use within a sentence: IDS_RESOURCE_RARE_SCENT beside
// IDS_RARE_SCENT.
std::string NameKeyOf(const PheromoneResourceData& scent) {
  const std::string key = scent.GetResourceLocalizeKeyName();
  // The 4 is the length of "IDS_", which is cut off before the longer prefix goes on. A key
  // without that prefix is returned as it is.
  return key.starts_with("IDS_") ? "IDS_RESOURCE_" + key.substr(4) : key;
}

// Kind isn't used by the members. It ties a table to its resource class, so that FindName knows
// from the table alone which class to test for.
template <class Kind>
struct ResourceName {
  int32_t TypeId;
  const char* Key;
};

constexpr ResourceName<AEPResourceData> BOOSTS[] = {{176, "IDS_SORT_ROSTER_BY_ATTACK"},
                                                    {177, "IDS_SORT_ROSTER_BY_HEALTH"},
                                                    {178, "IDS_SORT_ROSTER_BY_SPEED"}};
constexpr ResourceName<CaringResourceData> CARINGS[] = {
    {191, "IDS_RESOURCE_FOOD"}, {192, "IDS_RESOURCE_PLAY"}, {193, "IDS_RESOURCE_INTERACTION"}};
constexpr ResourceName<CurrencyResourceData> CURRENCIES[] = {
    {1, "IDS_RESOURCE_CASH"}, {2, "IDS_RESOURCE_COINS"}, {5, "IDS_RESOURCE_DARTS"}};

// None for a resource of another kind.
template <class Kind, size_t COUNT>
const char* FindName(const Ptr<ResourceTypeData>& resource, const ResourceName<Kind> (&names)[COUNT]) {
  // Null and NO_RESOURCE mean different things: null lets the caller try the next table, while
  // NO_RESOURCE ends the search, as the class was right but the number isn't listed. A currency of
  // type 2 gives "IDS_RESOURCE_COINS", one of type 3 gives NO_RESOURCE.
  if (!resource.As<Kind>()) return nullptr;
  for (const auto& [typeId, key] : names) {
    if (typeId == resource->TypeId) return key;
  }
  return NO_RESOURCE;
}

}  // namespace

// --- Resources

void CollectResourceRequirement::Describe(Fields& fields) {
  fields("ret", ResourceType);
  fields("tgamt", TargetAmountType);
  fields("lra", LegacyRetroactive);
  OptionalRetroactiveRequirementData::Describe(fields);
}

std::string CollectResourceRequirement::GetLocId(const Ptr<ResourceTypeData>& resource) {
  // Must come first, as the steps below look into the resource.
  if (!resource) return NO_RESOURCE;
  if (const char* const key = FindName(resource, BOOSTS)) return key;
  if (const char* const key = FindName(resource, CARINGS)) return key;
  if (const char* const key = FindName(resource, CURRENCIES)) return key;
  // DNA has no name of its own here and goes by that of its creature.
  if (const auto dna = resource.As<CreatureDNAResource>()) return dna->Creature()->LocalizedKeyName;
  if (const auto scent = resource.As<PheromoneResourceData>()) return NameKeyOf(*scent);
  return NO_RESOURCE;
}

Substrings CollectResourceRequirement::GetDynamicSubstrings() const {
  return {Target(), Localize(GetLocId(ResourceType.Get()))};
}

void ScentsUseRequirement::Describe(Fields& fields) {
  fields("rsl", RequiredScents);
  CountedRequirement::Describe(fields);
}

Substrings ScentsUseRequirement::GetDynamicSubstrings() const {
  // Only the first scent is named, however many are listed. An empty list or a link that leads
  // nowhere gives the general word for scents instead.
  const Ptr<PheromoneResourceData> scent = RequiredScents.empty() ? nullptr : RequiredScents.front().Get();
  return {Target(), Localize(scent ? NameKeyOf(*scent) : "IDS_RESOURCE_SCENTCAPSULES")};
}

void SupplyDepotCollectionRequirement::Describe(Fields& fields) {
  fields("tgesd", TargetIsEventSD);
  fields("iss", InSameSession);
  CountedRequirement::Describe(fields);
}

// --- Incubators

void IncubatorRequirement::Describe(Fields& fields) {
  fields("icfl", IncubatorCategoryFilterList);
  CountedRequirement::Describe(fields);
}

std::string IncubatorRequirement::GetIncubatorText() const {
  // Without a filter list the text is empty but still there, so the target and the text keep their
  // places in the description.
  return IncubatorCategoryFilterList ? IncubatorCategoryFilterList->GetDynamicSubstrings() : "";
}

Substrings IncubatorRequirement::GetDynamicSubstrings() const { return {Target(), GetIncubatorText()}; }

void CollectingIncubatorRequirement::Describe(Fields& fields) {
  fields("ity", RequiredIncubatorType);
  IncubatorRequirement::Describe(fields);
}

Substrings CollectingIncubatorRequirement::GetDynamicSubstrings() const {
  static constexpr std::string_view KEYS[] = {
      "IDS_RESOURCE_INCUBATOR", "IDS_RESOURCE_DAILYBATTLE_INCUBATOR", "IDS_RESOURCE_PVP_INCUBATOR",
      "IDS_RESOURCE_CHAMPIONSHIP_INCUBATOR", "IDS_RESOURCE_ALLIANCEMISSION_INCUBATOR"};
  // The keys follow the order of the types, so PVP, number 2, gets "IDS_RESOURCE_PVP_INCUBATOR".
  // There are five keys, and numbers from 5 up take NO_RESOURCE instead of reading past the end.
  const auto type = static_cast<size_t>(RequiredIncubatorType);
  // The filters' words and the type form one value, so the description has two places to fill,
  // just as in IncubatorRequirement.
  return {Target(), GetIncubatorText() + " " + Localize(type < std::size(KEYS) ? KEYS[type] : NO_RESOURCE)};
}

}  // namespace Zal
