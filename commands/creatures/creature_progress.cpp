// The part of Creature that knows what the next levels take.
#include <algorithm>

#include "commands/creatures/cost_reduction.h"
#include "commands/creatures/creature.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

// Dereferences Data, so what builds on it needs a species whose record was found. IsUnlockReady
// tests Data first and can also answer without one.
Ptr<RarityStaticData> Creature::Rarity() const { return Data->Rarity(); }

int64_t Creature::WithDiscount(int64_t dna) const {
  return CreatureCostReductionEvent::ApplyDiscount(dna, RunningGame::Current().EvolveDnaDiscount(*Data));
}

// A row's DnaNeeded is the cost of reaching its level, so the start's row is left out and the
// target's counts. With rows of 10, 15, 15 and 20, going from 1 to 3 takes 15 + 15 = 30. The
// discount comes off the sum, which rounds once instead of once for each row.
int64_t Creature::GetDnaNeededBetweenLevels(int32_t startingLevel, int32_t targetLevel) const {
  int64_t dna = 0;
  for (const LabEvolutionTable& row : Rarity()->LabEvolutionTable) {
    if (row.Level > startingLevel && row.Level <= targetLevel) dna += row.DnaNeeded;
  }
  return WithDiscount(dna);
}

int64_t Creature::CalcMaxDna() const {
  return GetDnaNeededBetweenLevels(Level, CreatureMaxLevelConfig::GetMaxLevel(Data)) +
         Rarity()->MaxDnaOverflow;
}

bool Creature::IsUnlockReady() const { return Data && Dna >= Rarity()->UnlockDnaAmount; }

// Two limits apply, and the lower one wins: the end of the rarity's table and the configured
// level, or the built-in one when there is no configuration.
bool Creature::IsMaxLevel() const {
  if (!Rarity()->GetEvoTable(Level + 1)) return true;
  const auto config = GetConfiguration<CreatureMaxLevelConfig>();
  return Level >= (config ? config->CreatureMaxLevel : CreatureMaxLevelConfig::OriginalMaxCharacterLevel);
}

bool Creature::IsEvolveReady() const {
  const LabEvolutionTable* next = Rarity()->GetEvoTable(Level + 1);
  return next && IsOwned() && Dna >= WithDiscount(next->DnaNeeded);
}

int64_t Creature::GetCurrentNextMaxDnaAmount() const {
  // Unlocking gets no discount, unlike the levels below.
  if (Level < 1) return Rarity()->UnlockDnaAmount;
  // At the highest level the row that led there stays, so the bar still has an end: 20 at level 4
  // of a table with 10, 15, 15 and 20.
  const LabEvolutionTable* row = Rarity()->GetEvoTable(IsMaxLevel() ? Level : Level + 1);
  return WithDiscount(row ? row->DnaNeeded : 0);
}

int64_t Creature::GetPriceOfNextLevel() const {
  const LabEvolutionTable* next = Rarity()->GetEvoTable(Level + 1);
  if (!next) return 0;
  const Ptr<CreatureCostReductionObject> reduction = CostReduction::Of(*Data);
  // Coins have a percentage of their own, apart from the DNA discount in WithDiscount.
  return CreatureCostReductionEvent::ApplyDiscount(
      next->CurrencyAmount, reduction ? reduction->EvolutionCoinCostReductionPercentage : 0);
}

int64_t Creature::GetGenericDnaToConvert(int64_t held) const {
  const int64_t missing = IsMaxLevel() ? 0 : GetMissingDnaForNextLevel();
  const int64_t room = std::max<int64_t>(0, Data->DnaResource()->GetInventoryMax() - Dna);
  // With 14 of 15 DNA, an inventory limit of 100 and 30 held, 1 is missing and there is room for
  // 86, so 1 is taken. With 15 of 15 nothing is missing, room steps in, and the 30 go. Room is
  // also compared by itself, so that a large lack can't pass the limit.
  return std::min({held, missing > 0 ? missing : room, room});
}

int64_t Creature::GetMissingDnaForNextLevel() const {
  return std::max<int64_t>(0, GetCurrentNextMaxDnaAmount() - Dna);
}

int64_t Creature::GetDnaNeededForSpecificLevel(int32_t targetLevel) const {
  if (Level >= targetLevel) return 0;
  if (Level >= 1) return IsMaxLevel() ? 0 : GetDnaNeededBetweenLevels(Level, targetLevel);
  const Ptr<RarityStaticData> rarity = Rarity();
  // An unlocked creature begins at its rarity's base level.
  const bool goesOn = rarity->BaseLevel < targetLevel;
  // With 50 to unlock, base level 1 and the rows above, level 3 takes 50 + 15 + 15 = 80. The sum
  // is skipped for the base level itself, since it is at least 1 even for an empty range and would
  // turn 50 into 51.
  return rarity->UnlockDnaAmount + (goesOn ? GetDnaNeededBetweenLevels(rarity->BaseLevel, targetLevel) : 0);
}

int64_t Creature::GetMissingDnaForSpecificLevel(int32_t targetLevel) const {
  return std::max<int64_t>(0, GetDnaNeededForSpecificLevel(targetLevel) - Dna);
}

void Creature::UpdateDna(const std::vector<TypeAmount>& newResourcesValues) {
  auto resources = GetTable<ResourceTypeData>();
  for (const TypeAmount& value : newResourcesValues) {
    // This asks whether the type is some creature's DNA, not whether it is this one's. With
    // several DNA entries the last would stay.
    const bool isDna = std::ranges::any_of(resources, [&value](const auto& row) {
      return row.second->TypeId == value.ResourceType && row.second.template As<CreatureDNAResource>();
    });
    if (isDna) Dna = value.ResourceAmount;
  }
}

bool Creature::IsFuseReady() const {
  // The optional tells whether the search was made, the pointer in it whether a recipe was found.
  // A null is kept as well, so this object doesn't notice a recipe that is added later.
  if (!_fusionRecipe) {
    _fusionRecipe = nullptr;
    for (const auto& [_, recipe] : GetTable<Recipe>()) {
      if (recipe->Result.GetNoWarning() != Data) continue;
      _fusionRecipe = recipe;
      break;
    }
  }
  const Ptr<Recipe>& recipe = *_fusionRecipe;
  if (!recipe || Dna > CalcMaxDna()) return false;
  return std::ranges::all_of(
      std::array{recipe->Ingredient1, recipe->Ingredient2}, [&recipe](const auto& link) {
        // The DNA is compared with the player's resources, not with the ingredient's own Dna.
        const RunningGame& game = RunningGame::Current();
        const Ptr<CreatureStaticData> species = link.GetNoWarning();
        const Ptr<ICreature> ingredient = species ? game.FindCreature(*species) : nullptr;
        return ingredient && ingredient->IsOwned() &&
               recipe->IsLevelHighEnoughForFusion(ingredient->GetLevel()) &&
               game.ResourceAmount(species->DnaResource()->TypeId) >=
                   recipe->GetDnaCostToUseCreatureInFusion(*species);
      });
}

}  // namespace Zal
