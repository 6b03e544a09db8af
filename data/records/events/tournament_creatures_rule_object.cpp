#include "data/records/events/tournament_creatures_rule_object.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

EnumerationNames NamesOf(CreatureListType) {
  static constexpr auto NAMES = NumberedNames("inc", "exc");
  return NAMES;
}

void CreatureStaticListDataObject::Describe(Fields& fields) { fields("cli", CreatureStaticData); }

void TournamentCreaturesRuleObject::Describe(Fields& fields) {
  fields("clt", ListType);
  fields("crl", CreatureList);
  fields("clbs", HideCreatureList);
  fields("clrs", CustomDescriptionString);
}

std::vector<DataLink<CreatureStaticData>> MergeLists(
    const std::vector<Ptr<CreatureStaticListDataObject>>& lists) {
  std::vector<DataLink<CreatureStaticData>> merged;
  for (const auto& list : lists) {
    if (!list) continue;
    for (const auto& link : list->CreatureStaticData) {
      if (!Engine::Contains(merged, link.Guid, &Link::Guid)) merged.push_back(link);
    }
  }
  return merged;
}

std::vector<std::string> TournamentCreaturesRuleObject::CreaturesNameList() const {
  std::vector<std::string> names;
  for (const auto& link : GetCreatureList()) {
    if (const auto species = link.GetNoWarning()) names.push_back(species->LocalizedKeyName);
  }
  std::ranges::stable_sort(names);
  for (std::string& name : names) name = Localize(name);
  return names;
}

// Asked for every creature of a player, so it looks through the lists without merging them.
bool TournamentCreaturesRuleObject::IsCreatureValid(const ICreature& creature) const {
  const Ptr<CreatureStaticData> species = creature.GetSpecies();
  const auto isListedIn = [&species](const Ptr<CreatureStaticListDataObject>& list) {
    return list && std::ranges::any_of(list->CreatureStaticData, [&species](const auto& link) {
             return link.GetNoWarning() == species;
           });
  };
  const bool isListed = species && std::ranges::any_of(CreatureList, isListedIn);
  return isListed == (ListType == CreatureListType::Included);
}

std::string TournamentCreaturesRuleObject::Title() const {
  return Localize("IDS_TOURNRESTRIC_CREATURE_TITLE");
}

std::string TournamentCreaturesRuleObject::LongDescription() const {
  const bool isExcluded = ListType == CreatureListType::Excluded;
  if (HideCreatureList) {
    return GenerateCustomString(isExcluded ? "IDS_TOURNRESTRIC_CREATURE_CATEGORY_NONE_DESC"
                                           : "IDS_TOURNRESTRIC_CREATURE_CATEGORY_ONLY_DESC");
  }
  return Localize(isExcluded ? "IDS_TOURNRESTRIC_CREATURE_NONE_DESC" : "IDS_TOURNRESTRIC_CREATURE_ONLY_DESC");
}

std::string TournamentCreaturesRuleObject::GenerateCustomString(std::string_view id) const {
  if (CustomDescriptionString.empty()) {
    LogWrapper::LogWarning("The creatures restriction doesn't have a text for the custom description");
    return Localize(id, {""});
  }
  return Localize(id, {Localize(CustomDescriptionString)});
}

std::optional<AssetIdentifier> TournamentCreaturesRuleObject::Icon() const {
  const auto icons = GetConfiguration<TournamentRulesConfiguration>();
  if (!icons) return std::nullopt;
  const bool isExcluded = ListType == CreatureListType::Excluded;
  return (isExcluded ? icons->ExclCreatureRuleIcon : icons->InclCreatureRuleIcon).GetNoWarning();
}

}  // namespace Zal
