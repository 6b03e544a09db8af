/*
 * Decides whether a species passes a list of creature filters. The public Passes finds the
 * species' data by its GUID and hands it, with the player, to the inner Passes for one filter
 * after another; all have to agree. The inner one tells the kinds of filters apart by dynamic
 * type, so a new kind needs a branch there. Nothing is stored here, but the answer may depend on
 * what the player tracks at the moment.
 */
#include "backend/goals/creature_filter.h"

#include <algorithm>

#include "backend/player/tracker.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"

namespace Backend {

using namespace Zal;

namespace {

// Holds references alone, so it mustn't outlive the call it is built for.
struct Candidate {
  const std::string& Guid;
  const CreatureStaticData& Species;
  Account& Player;
};

bool Names(const auto& links, const std::string& guid) {
  return std::ranges::any_of(links, [&guid](const auto& link) { return link.Guid == guid; });
}

// A hybrid of a hybrid is a super hybrid.
HybridType TypeOf(const CreatureStaticData& species) {
  // The type isn't read from the species but found through the recipe that results in it, by
  // comparing addresses of records. The first such recipe decides, and a species that no recipe
  // makes is None. An ingredient whose data is missing counts as no hybrid.
  for (const auto& [_, recipe] : GetTable<Recipe>()) {
    if (recipe->Result.GetNoWarning().Get() != &species) continue;
    const auto isHybrid = [](const DataLink<CreatureStaticData>& ingredient) {
      const auto data = ingredient.GetNoWarning();
      return data && data->IsHybrid();
    };
    return isHybrid(recipe->Ingredient1) || isHybrid(recipe->Ingredient2) ? HybridType::SuperHybrid
                                                                          : HybridType::Hybrid;
  }
  return HybridType::None;
}

// As the recommended creatures are chosen: a Juggernaut is a Warden, too.
bool IsOfOne(const CreatureCategoryClass& filter, const CreatureStaticData& species) {
  const auto own = species.CreatureClass();
  // The species' class has to hold all elements of an asked class, not the reverse: a class with
  // elements A and B passes for A, but one with A alone doesn't pass for A and B. An empty list
  // passes nothing.
  return std::ranges::any_of(filter.CreatureClass, [&own](const DataLink<CreatureClass>& link) {
    const auto asked = link.GetNoWarning();
    return asked && own->HasAllElements(asked->Elements);
  });
}

bool Passes(const CreatureCategoryFilter& filter, const Candidate& candidate) {
  const CreatureStaticData& species = candidate.Species;
  if (const auto* const some = dynamic_cast<const CreatureCategorySpecific*>(&filter))
    return Names(some->SpecificCreaturesList, candidate.Guid);
  if (const auto* const some = dynamic_cast<const CreatureCategoryClass*>(&filter))
    return IsOfOne(*some, species);
  if (const auto* const some = dynamic_cast<const CreatureCategoryRarity*>(&filter))
    return some->RarityData.Guid == species.RarityData.Guid;
  if (const auto* const some = dynamic_cast<const CreatureCategoryIsTiny*>(&filter))
    return some->ShouldBeTiny == species.IsTiny;
  if (const auto* const some = dynamic_cast<const CreatureCategoryIsTracked*>(&filter))
    return some->ShouldBeTracked == candidate.Player.Get<Tracker>().IsTracked(candidate.Guid);
  if (const auto* const some = dynamic_cast<const CreatureCategoryHybridType*>(&filter))
    return some->HybridType == TypeOf(species);
  if (const auto* const some = dynamic_cast<const CreatureCategoryHasAbility*>(&filter)) {
    return std::ranges::any_of(some->AbilityDataList,
                               [&](const auto& link) { return bool(species.GetAbilityItem(link.Guid)); });
  }
  // A kind of filter without a branch above refuses the creature.
  return false;
}

}  // namespace

bool Passes(Account& player, const Ptr<CreatureCategoryFilterList>& filters, const std::string& species) {
  // This comes before the lookup, so without filters even a GUID that has no data passes. With a
  // list, even an empty one, such a GUID is refused.
  if (!filters) return true;
  const auto data = DataLink<CreatureStaticData>(species).GetNoWarning();
  return data && std::ranges::all_of(filters->CreatureFilters, [&](const auto& filter) {
           return Passes(*filter, {species, *data, player});
         });
}

}  // namespace Backend
