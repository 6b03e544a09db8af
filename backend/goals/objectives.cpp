/*
 * Turns an objective of an alliance mission into a counted requirement, and registers the handlers
 * for the requirement types that are defined here. RequirementOf finds the objective's type by
 * casts and hands it to a small builder, which takes the target amount from the objective and adds
 * filters where a finer subtype asks for them. Some objectives become requirement types from the
 * data records, and this code registers no handlers for those. The others become the types
 * declared below, whose handlers decide how much a deed adds to the tally.
 */
#include "backend/goals/objectives.h"

#include "backend/battle/battle_ended.h"
#include "backend/goals/goal_progress.h"
#include "backend/player/donations.h"
#include "backend/player/evolution.h"
#include "data/records/achievements/battle_requirements.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/drone_requirements.h"
#include "data/records/achievements/match_filters.h"
#include "data/records/achievements/resource_requirements.h"

namespace Backend {

using namespace Zal;
using Engine::New;
using Engine::Ptr;

namespace {

// --- What only alliances ask for

struct RaiseCreaturesRequirement : CountedRequirement {};
// The empty types differ only by name, but that is enough: the type in a handler's signature
// decides which requirement a deed moves.
struct DonateAmountRequirement : CountedRequirement {};
struct DefeatCreaturesRequirement : CountedRequirement {};
// TargetAmount is the number of battles here, while Defeats is how many creatures must fall in one
// battle for it to count.
struct BattleWithDefeatsRequirement : CountedRequirement {
  int32_t Defeats = 0;
};

// Creating and evolving feed the same requirement, one point per deed: one creation and two
// evolutions bring the tally to 3.
void Create(const CreatureCreated&, const RaiseCreaturesRequirement&, Tally& tally) { tally.Add(1); }
void Evolve(const CreatureEvolved&, const RaiseCreaturesRequirement&, Tally& tally) { tally.Add(1); }
// Moves by the size of the gift, so one gift of 20 does as much as twenty gifts of 1.
void Donate(const DnaDonated& gift, const DonateAmountRequirement&, Tally& tally) { tally.Add(gift.Amount); }
void Defeat(const BattleEnded& battle, const DefeatCreaturesRequirement&, Tally& tally) {
  tally.Add(battle.Defeated);
}
// A battle counts once or not at all. With Defeats at 3, battles with 2, 3 and 5 defeats add 0, 1
// and 1, where Defeat would add all 10.
void EndBattle(const BattleEnded& battle, const BattleWithDefeatsRequirement& asked, Tally& tally) {
  if (battle.Defeated >= asked.Defeats) tally.Add(1);
}

// --- What others ask for, too

template <class T>
const T* As(const ObjectiveItem& objective) {
  // The pointer form of the cast gives null on a mismatch instead of throwing, and it accepts
  // derived types too, so a test for a base also catches its subtypes.
  return dynamic_cast<const T*>(&objective);
}

// Returns the concrete type, not RequirementData, so that callers can still set the fields of
// their own requirement.
template <class Requirement>
Ptr<Requirement> Count(const ObjectiveItem& objective) {
  const auto requirement = New<Requirement>();
  requirement->TargetAmount = objective.GetObjectiveAmount();
  return requirement;
}

// Gaining and spending share one requirement type; only the amount type tells the handlers for
// ResourceGained and ResourceSpent which of them is meant.
Ptr<RequirementData> Resource(const ObjectiveResource& objective,
                              CollectResourceRequirement::AmountType type) {
  const auto requirement = Count<CollectResourceRequirement>(objective);
  requirement->ResourceType.Guid = objective.ResourceData.Guid;
  requirement->TargetAmountType = type;
  return requirement;
}

Ptr<RequirementData> Dna(const ObjectiveCollectDnaData& objective) {
  const auto requirement = Count<CollectDnaRequirement>(objective);
  // Only the rarity subtype gets a filter; for plain DNA objectives the field Dna keeps its
  // default.
  if (const auto* const rare = As<ObjectiveCollectDnaRarityData>(objective)) {
    const auto filter = New<CreatureCategoryRarity>();
    filter->RarityData.Guid = rare->Rarity.Guid;
    requirement->Dna = New<CreatureCategoryFilterList>();
    requirement->Dna->CreatureFilters = {filter};
  }
  return requirement;
}

Ptr<RequirementData> Battles(const ObjectivePlayBattleData& objective) {
  using Mode = MatchGameModeFilter::GameMode;
  // Has to come before the general case, because it needs another requirement type: the defeats
  // are judged per battle, which EndMatchRequirement isn't given here.
  if (const auto* const hard = As<ObjectivePlayBattleWithTakedownData>(objective)) {
    const auto requirement = Count<BattleWithDefeatsRequirement>(objective);
    requirement->Defeats = hard->NbOfTakedown;
    return requirement;
  }
  const auto requirement = Count<EndMatchRequirement>(objective);
  // Only whether the cast succeeds matters, so the pointer becomes a bool, which later also picks
  // the mode.
  const bool isCampaign = As<ObjectivePlayCampaignBattle>(objective);
  if (isCampaign || As<ObjectivePlayFriendlyChallengeData>(objective)) {
    const auto filter = New<MatchGameModeFilter>();
    filter->DesiredGameModes = {isCampaign ? Mode::Campaign : Mode::FriendlyChallenge};
    requirement->MatchFilters = New<MatchFilterList>();
    requirement->MatchFilters->Filters = {filter};
  }
  return requirement;
}

Ptr<RequirementData> Incubators(const ObjectiveOpenIncubatorData& objective) {
  using Type = CollectingIncubatorRequirement::IncubatorType;
  const auto requirement = Count<CollectingIncubatorRequirement>(objective);
  // Other incubator objectives keep the default type of the requirement.
  if (As<ObjectiveOpenDailyBattleIncubatorData>(objective))
    requirement->RequiredIncubatorType = Type::DailyBattle;
  return requirement;
}

Ptr<RequirementData> CentreHits(const ObjectiveItem& objective) {
  const auto requirement = Count<DartThrowRequirement>(objective);
  requirement->HitType = DartHitType::Direct;
  return requirement;
}

}  // namespace

// The first match wins. DNA, battles and incubators are tested by their general type, and their
// builders then look for finer subtypes, so a new subtype of these belongs in the builder. Tested
// here after its base, it would not be reached.
Ptr<RequirementData> RequirementOf(const ObjectiveItem& objective) {
  using Amount = CollectResourceRequirement::AmountType;
  if (const auto* const dna = As<ObjectiveCollectDnaData>(objective)) return Dna(*dna);
  if (const auto* const battles = As<ObjectivePlayBattleData>(objective)) return Battles(*battles);
  if (const auto* const incubators = As<ObjectiveOpenIncubatorData>(objective))
    return Incubators(*incubators);
  if (const auto* const gain = As<ObjectiveCollectResourceData>(objective))
    return Resource(*gain, Amount::TotalCollected);
  if (const auto* const spent = As<ObjectiveSpendResourceData>(objective))
    return Resource(*spent, Amount::TotalExpended);
  if (As<ObjectiveTakedownData>(objective)) return Count<DefeatCreaturesRequirement>(objective);
  if (As<ObjectiveCreateOrEvolveData>(objective)) return Count<RaiseCreaturesRequirement>(objective);
  if (As<ObjectiveFuseDnaData>(objective)) return Count<FuseDnaRequirement>(objective);
  if (As<ObjectiveDonateData>(objective)) return Count<DonateAmountRequirement>(objective);
  if (As<ObjectiveSanctuaryCreatureCareData>(objective))
    return Count<CaringInSanctuariesRequirement>(objective);
  if (As<ObjectiveCollectSupplyDropData>(objective))
    return Count<SupplyDepotCollectionRequirement>(objective);
  if (As<ObjectiveDroneBullseyeData>(objective)) return CentreHits(objective);
  // Callers have to expect null for an objective of any other type.
  return nullptr;
}

// Registers only the requirement types declared above. A new one needs its handler added here, or
// its tally won't move.
const Area OBJECTIVE_GOALS([](Deeds& deeds) {
  Count(deeds, &Create);
  Count(deeds, &Evolve);
  Count(deeds, &Donate);
  // Both handlers take BattleEnded, so they are registered in one call.
  Count(deeds, &Defeat, &EndBattle);
});

}  // namespace Backend
