/*
 * Answers how far a requirement is met by what the player has or did earlier, as opposed to deeds
 * still to come. PresentAmount computes the amount from creatures, teams, resources or the running
 * game, and gives none where deeds have to be counted instead. For counted goals, BeginWithEarlier
 * fills in the starting progress from Lifetime, totals which the handlers at the end keep up to
 * date with each gain, expense and pass step. Those totals are kept whether or not a goal asks for
 * them, because a later one might.
 */
#include "backend/goals/present_amount.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/goals/creature_filter.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "data/records/achievements/battle_requirements.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/mission_requirements.h"
#include "data/records/achievements/resource_requirements.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;
using OrvexNet::GameServerMap;

namespace {

// The level is a minimum: with 10, creatures of levels 10 and 12 count and one of level 9 doesn't.
// Level and filters must be met by the same creature.
int64_t CountCreatures(Account& player, const auto& list, const Ptr<CreatureCategoryFilterList>& filters,
                       int32_t level = 0) {
  return std::ranges::count_if(list, [&](const Ptr<Creature>& creature) {
    return creature->Level >= level && Passes(player, filters, creature->CreatureDataId);
  });
}

bool IsBoosted(const Creature& creature, const HaveBoostOnCreatureRequirement& asked) {
  using Type = HaveBoostOnCreatureRequirement::BoostTypeRequired;
  const auto config = GetConfiguration<AepConfigurationData>();
  // Tells whether the creature has reached the level asked for in this one tier. A link that can't
  // be resolved, or an amount without level information, counts as no boost.
  const auto has = [&](const AepTierData& data) {
    const auto tier = data.AepTier.GetNoWarning();
    const auto resource = tier ? tier->AepRessource.GetNoWarning() : nullptr;
    const auto level =
        resource ? tier->GetTierLevelInformation(creature.GetAepAmount(resource->TypeId)) : std::nullopt;
    // At least level 1 is needed even if the target is 0, or else creatures without a boost would
    // pass.
    return level && level->Level >= std::max<int64_t>(asked.BoostTierTargetAmount, 1);
  };
  // An attribute may occur in several entries of the configuration; one that is far enough is
  // sufficient.
  const auto hasThat = [&](AepTierData::AttributeType type) {
    return config && std::ranges::any_of(config->AepTierDataList, [&](const AepTierData& data) {
             return data.Attribute == type && has(data);
           });
  };
  using Attribute = AepTierData::AttributeType;
  switch (asked.RequiredBoostType) {
    case Type::Any:
      return config && std::ranges::any_of(config->AepTierDataList, has);
    case Type::Attack:
      return hasThat(Attribute::Attack);
    case Type::Health:
      return hasThat(Attribute::Health);
    case Type::Speed:
      return hasThat(Attribute::Speed);
    case Type::All:
      // Each attribute has to reach the target by itself: with a target of 2, levels 2, 2 and 1
      // fail.
      return hasThat(Attribute::Attack) && hasThat(Attribute::Health) && hasThat(Attribute::Speed);
  }
  return false;
}

// What the records themselves ask of the running game.
bool AsksTheGame(const RequirementData& requirement) {
  // Skins are split: with SkinsToCollect set the record answers by itself, without it ReceiveSkin
  // counts the deeds.
  if (const auto* const skins = dynamic_cast<const CreatureSkinAcquiredRequirement*>(&requirement))
    return skins->SkinsToCollect.has_value();
  return dynamic_cast<const PlayerLevelRequirement*>(&requirement) ||
         dynamic_cast<const ArenaReachedRequirement*>(&requirement) ||
         dynamic_cast<const FTUECompleteRequirement*>(&requirement) ||
         dynamic_cast<const CampaignProgressionRequirement*>(&requirement) ||
         dynamic_cast<const CampaignProgressionV2Requirement*>(&requirement);
}

int64_t EarlierAmount(Account& player, const RequirementData& requirement) {
  // Comes before the test for retroactive goals, so membership in an alliance counts whatever that
  // flag says.
  if (dynamic_cast<const JoinGuildRequirement*>(&requirement)) return AllianceOf(player) ? 1 : 0;
  const auto* const counted = dynamic_cast<const OptionalRetroactiveRequirementData*>(&requirement);
  // Goals that don't look back begin at zero, as do types that have no such flag.
  if (!counted || !counted->IsRetroactive) return 0;
  const Lifetime& lifetime = player.Get<Lifetime>();
  if (dynamic_cast<const CompleteBattlePassNodesRequirement*>(&requirement)) return lifetime.PassSteps;
  const auto* const asked = dynamic_cast<const CollectResourceRequirement*>(&requirement);
  // Null both for requirements that aren't about resources and for links that can't be resolved;
  // either way there is nothing earlier to count.
  const auto resource = asked ? asked->ResourceType.GetNoWarning() : nullptr;
  if (!resource) return 0;
  const bool isSpent = asked->TargetAmountType == CollectResourceRequirement::AmountType::TotalExpended;
  const auto& amounts = isSpent ? lifetime.Spent : lifetime.Collected;
  const auto amount = amounts.find(resource->TypeId);
  // No entry means that the player has had no deed with this resource yet.
  return amount == amounts.end() ? 0 : amount->second;
}

}  // namespace

// Zero and none differ: zero says that the player has nothing of the kind now, none says that the
// amount can't be read from his state and has to come from deeds.
std::optional<int64_t> PresentAmount(Account& player, const RequirementData& requirement) {
  // These records work out their own amount, so they are asked before the types that are counted
  // here.
  if (AsksTheGame(requirement)) return requirement.GetCurrentAmount({});
  const Creatures& creatures = player.Get<Creatures>();
  if (const auto* const asked = dynamic_cast<const CreatureOwnedRequirement*>(&requirement))
    return CountCreatures(player, creatures.Owned, asked->OwnedCreature);
  if (const auto* const asked = dynamic_cast<const CreatureAtLevelRequirement*>(&requirement))
    return CountCreatures(player, creatures.Owned, asked->OwnedCreature, asked->MinimumCreatureLevel);
  if (const auto* const asked = dynamic_cast<const HaveBoostOnCreatureRequirement*>(&requirement)) {
    return std::ranges::count_if(
        creatures.Owned, [asked](const Ptr<Creature>& creature) { return IsBoosted(*creature, *asked); });
  }
  if (const auto* const asked = dynamic_cast<const HaveCreatureInTeamRequirement*>(&requirement)) {
    // The team lists species, not creatures, so the filters get the entry itself and levels play
    // no part.
    return std::ranges::count_if(player.Get<Decks>().Main()->CreatureList, [&](const std::string& species) {
      return Passes(player, asked->CreatureFilters, species);
    });
  }
  using Amount = CollectResourceRequirement::AmountType;
  const auto* const asked = dynamic_cast<const CollectResourceRequirement*>(&requirement);
  // Only CurrentValue is read from the player's resources. Total amounts end as none, because a
  // balance doesn't tell them: 100 gained and 30 spent leave 70, while the totals are 100 and 30.
  const auto resource =
      asked && asked->TargetAmountType == Amount::CurrentValue ? asked->ResourceType.GetNoWarning() : nullptr;
  return resource ? std::optional(player.Get<Resources>().Of(resource->TypeId)) : std::nullopt;
}

void BeginWithEarlier(Account& player, const RequirementData& requirement, GameServerMap& progress) {
  const auto* const steps = dynamic_cast<const CompleteBattlePassNodesRequirement*>(&requirement);
  // Steps within one pass can't start from a single number, as they are kept per pass, so the
  // whole map is taken over. If the goal isn't retroactive, the other branch sets it to 0.
  if (steps && steps->IsRetroactive && steps->InSamePass) {
    progress = player.Get<Lifetime>().StepsInOnePass;
  } else {
    Tally(player, progress).Set(EarlierAmount(player, requirement));
  }
}

const Area LIFETIME([](Deeds& deeds) {
  deeds.On<ResourceGained>([](Account& player, const ResourceGained& gain) {
    // A resource without an entry starts at 0. Gains and expenses are kept apart and not set off
    // against each other.
    player.Get<Lifetime>().Collected[gain.TypeId] += gain.Amount;
  });
  deeds.On<ResourceSpent>([](Account& player, const ResourceSpent& spent) {
    player.Get<Lifetime>().Spent[spent.TypeId] += spent.Amount;
  });
  deeds.On<PassStepReached>([](Account& player, const PassStepReached& reached) {
    Lifetime& lifetime = player.Get<Lifetime>();
    lifetime.PassSteps += reached.Steps;
    // Uses the same key and the same method as ReachPassStep, so the map has the form of that
    // goal's progress, which BeginWithEarlier relies on when it assigns it. Change both together.
    Tally(player, lifetime.StepsInOnePass).AddWithin(reached.Pass, reached.Steps);
  });
});

}  // namespace Backend
