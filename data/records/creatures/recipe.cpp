/*
 * Ties a recipe to its data keys and passes questions about fusion on to the rarity of the
 * creature that the recipe makes.
 */
#include "data/records/creatures/recipe.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

void Recipe::Describe(Fields& fields) {
  fields("Result", Result);
  fields("Ingredient1", Ingredient1);
  fields("RequiredLevel1", RequiredLevel1);
  fields("Ingredient2", Ingredient2);
  fields("RequiredLevel2", RequiredLevel2);
  fields("CashCurrency", CashCurrency);
  fields("BigWinCostDna1", BigWinCostDna1);
  fields("BigWinCostDna2", BigWinCostDna2);
  fields("BigWinCostCash", BigWinCostCash);
  fields("titab", WinTierTable);
}

int32_t Recipe::GetDnaCostToUseCreatureInFusion(const CreatureStaticData& creature) const {
  // The cost table is that of the result's rarity; the ingredient's own rarity is only the key
  // looked up in it.
  return Result.GetOrDefault()->Rarity()->GetDnaCostToUseCreatureInFusion(creature);
}

int32_t Recipe::GetRequiredLevelForFusion() const {
  return Result.GetOrDefault()->Rarity()->FusionMinimumLevel;
}

}  // namespace Zal
