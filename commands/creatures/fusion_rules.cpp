/*
 * Works out what a fusion costs and whether, or how often, the player can make it, without
 * changing anything. GetPrice serves both Check and CountAffordable, so the two go by the same
 * discounted price. Check stops at the first obstacle in a fixed order, while CountAffordable
 * takes the smallest number that coins and ingredients allow.
 */
#include "commands/creatures/fusion_rules.h"

#include <algorithm>
#include <array>

#include "commands/creatures/cost_reduction.h"
#include "commands/framework/command_results.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_interface.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

int64_t FusionRules::GetPrice(const Recipe& recipe, int64_t times) {
  // The whole amount is discounted at once, so rounding happens once and not for each fusion.
  return CreatureCostReductionEvent::ApplyDiscount(times * recipe.Result.GetOrDefault()->Rarity()->FusionCost,
                                                   GetDiscount(recipe));
}

int32_t FusionRules::GetDiscount(const Recipe& recipe) {
  const Ptr<CreatureCostReductionObject> reduction = CostReduction::Of(*recipe.Result.GetOrDefault());
  return reduction ? reduction->FusionCoinCostReductionPercentage : 0;
}

// The number of times must be at least 1, since hasDna divides by it.
const char* FusionRules::Check(const Recipe& recipe, int64_t times) {
  const RunningGame& game = RunningGame::Current();
  const std::array species = {recipe.Ingredient1.GetNoWarning(), recipe.Ingredient2.GetNoWarning()};
  const auto has = [&game](const auto& one) {
    return one && game.FindCreature(*one) && game.FindCreature(*one)->IsOwned();
  };
  const auto isHighEnough = [&](const auto& one) {
    return recipe.IsLevelHighEnoughForFusion(game.FindCreature(*one)->GetLevel());
  };
  // With 50 DNA and a cost of 20, two fusions pass, as 50 / 2 = 25, and three don't, as 50 / 3
  // gives 16. Rounding down does no harm, because the cost is a whole number.
  const auto hasDna = [&](const auto& one) {
    // Divided, since the product may be too large for a number.
    return game.ResourceAmount(one->DnaResource()->TypeId) / times >=
           recipe.GetDnaCostToUseCreatureInFusion(*one);
  };
  // Has to come first: the tests below use the species and the creature without asking whether
  // they exist.
  if (!std::ranges::all_of(species, has)) return CommandResults::CREATURE_NOT_OWNED;
  if (!isHighEnough(species[0])) return CommandResults::NOT_ENOUGH_LEVEL_1;
  if (!isHighEnough(species[1])) return CommandResults::NOT_ENOUGH_LEVEL_2;
  if (!hasDna(species[0])) return CommandResults::NOT_ENOUGH_DNA_1;
  if (!hasDna(species[1])) return CommandResults::NOT_ENOUGH_DNA_2;
  if (game.ResourceAmount(recipe.CashCurrency.GetOrDefault()->TypeId) < GetPrice(recipe, times)) {
    return CommandResults::NOT_ENOUGH_SOFTCASH;
  }
  const Ptr<CreatureDNAResource> dna = recipe.Result.GetOrDefault()->DnaResource();
  // Being below the limit by 1 is enough; what the fusions would add isn't counted.
  if (game.ResourceAmount(dna->TypeId) >= dna->GetGameplayMax()) return CommandResults::DNA_REACH_LIMIT;
  if (game.IsInSanctuary(recipe.Result.Guid)) return CommandResults::CREATURE_IN_SANCTUARY;
  return CommandResults::OK;
}

int64_t FusionRules::CountAffordable(const Recipe& recipe) {
  const RunningGame& game = RunningGame::Current();
  // Coins set the start, and each ingredient can only lower it: coins for 7 and DNA for 3 and 5
  // give 3.
  int64_t times = game.ResourceAmount(recipe.CashCurrency.GetOrDefault()->TypeId) / GetPrice(recipe, 1);
  for (const auto& link : {recipe.Ingredient1, recipe.Ingredient2}) {
    const Ptr<CreatureStaticData> species = link.GetNoWarning();
    const Ptr<ICreature> creature = species ? game.FindCreature(*species) : nullptr;
    if (!creature || !creature->IsOwned() || !recipe.IsLevelHighEnoughForFusion(creature->GetLevel()))
      return 0;
    const int64_t dna = recipe.GetDnaCostToUseCreatureInFusion(*species);
    // An ingredient that costs no DNA sets no limit, and the test keeps the division from a zero.
    if (dna > 0) times = std::min(times, game.ResourceAmount(species->DnaResource()->TypeId) / dna);
  }
  return times;
}

}  // namespace Zal
