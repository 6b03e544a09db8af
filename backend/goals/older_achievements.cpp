/*
 * Translates a step of an older achievement into a requirement that the present goals can count.
 * RequirementOf compares the step's type with the known ones and builds the matching requirement,
 * with filters for rarity, victory or hybrids where needed. The step's CompletionCap usually
 * becomes the target amount, but for arenas it is an id, and the tutorial doesn't use it. Nothing
 * is stored or counted here.
 */
#include "backend/goals/older_achievements.h"

#include "data/manager/data_manager.h"
#include "data/records/achievements/battle_requirements.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/drone_requirements.h"
#include "data/records/achievements/match_filters.h"
#include "data/records/achievements/mission_requirements.h"
#include "data/records/achievements/resource_requirements.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {

using namespace Zal;
using Engine::New;
using Engine::Ptr;

namespace {

// Compares the exact dynamic type, unlike a cast: a class derived from Step does not match and
// needs its own test.
template <class Step>
bool Is(const AbstractAchievement& step) {
  return typeid(step) == typeid(Step);
}

template <class Requirement>
Ptr<Requirement> Count(const AbstractAchievement& step) {
  const auto requirement = New<Requirement>();
  requirement->TargetAmount = step.CompletionCap;
  return requirement;
}

// The requirements take a list of filters even where a single one is enough.
Ptr<CreatureCategoryFilterList> Only(const Ptr<CreatureCategoryFilter>& filter) {
  const auto filters = New<CreatureCategoryFilterList>();
  filters->CreatureFilters = {filter};
  return filters;
}

// The rarity is passed as the GUID of its record, so the text must match the data exactly.
Ptr<RequirementData> DnaOf(const AbstractAchievement& step, const char* rarity) {
  const auto filter = New<CreatureCategoryRarity>();
  filter->RarityData.Guid = rarity;
  const auto requirement = Count<CollectDnaRequirement>(step);
  requirement->Dna = Only(filter);
  return requirement;
}

// Wins are ended matches with a filter on the result, so losses and draws are left out by the
// filter, not by the requirement type.
Ptr<RequirementData> Victories(const AbstractAchievement& step) {
  const auto filter = New<MatchResultFilter>();
  filter->DesiredResultList = {MatchResult::Win};
  const auto requirement = Count<EndMatchRequirement>(step);
  requirement->MatchFilters = New<MatchFilterList>();
  requirement->MatchFilters->Filters = {filter};
  return requirement;
}

Ptr<RequirementData> Coins(const AbstractAchievement& step) {
  DataManager& data = DataManager::Instance();
  const auto requirement = Count<CollectResourceRequirement>(step);
  // The resource is looked up by its number, but the requirement links to it by GUID, hence the
  // way through the record.
  const auto coins = data.GetResource<ResourceTypeData>(static_cast<int32_t>(SorvelResourceType::Softcash));
  // If the record is missing, the requirement is still returned, with its resource link left at
  // the default.
  if (coins) requirement->ResourceType.Guid = data.GetGuid(*coins);
  return requirement;
}

// Asks for owned creatures of the hybrid type, so the target is a number of creatures, not of acts
// of creation.
Ptr<RequirementData> Hybrids(const AbstractAchievement& step) {
  const auto filter = New<CreatureCategoryHybridType>();
  filter->HybridType = HybridType::Hybrid;
  const auto requirement = Count<CreatureOwnedRequirement>(step);
  requirement->OwnedCreature = Only(filter);
  return requirement;
}

}  // namespace

Ptr<RequirementData> RequirementOf(const AbstractAchievement& step) {
  if (Is<BattleWinsAchievementData>(step)) return Victories(step);
  if (Is<CollectDinosAchievementData>(step)) return Count<CreatureOwnedRequirement>(step);
  if (Is<CollectCoinsAchievementData>(step)) return Coins(step);
  if (Is<CollectDnaRareAchievementData>(step)) return DnaOf(step, "rare");
  if (Is<CollectDnaEpicAchievementData>(step)) return DnaOf(step, "epic");
  if (Is<CreateHybridsAchievementData>(step)) return Hybrids(step);
  // Takes no target from the step, as the tutorial is either complete or not.
  if (Is<TutorialCompleteAchievementData>(step)) return New<FTUECompleteRequirement>();
  if (Is<DirectHitsAchievementData>(step)) {
    const auto requirement = Count<DartThrowRequirement>(step);
    requirement->HitType = DartHitType::Direct;
    return requirement;
  }
  if (Is<ArenaUnlockAchievementData>(step)) {
    const auto requirement = New<ArenaReachedRequirement>();
    // The cap is an arena's id here, not an amount: a cap of 5 asks for the arena with id 5, not
    // for five arenas.
    requirement->TargetArenaId = step.CompletionCap;
    return requirement;
  }
  // A cast instead of Is, because Level has to be read from the concrete type. A cap of 3 with
  // Level 10 asks for three creatures of level 10 or higher.
  if (const auto* const evolution = dynamic_cast<const EvolveDinosAchievementData*>(&step)) {
    const auto requirement = Count<CreatureAtLevelRequirement>(step);
    requirement->MinimumCreatureLevel = evolution->Level;
    return requirement;
  }
  // Callers have to expect null for a step of any other type.
  return nullptr;
}

}  // namespace Backend
