/*
 * Works out what experience creatures and DNA bring, and finds the hybrids that a creature's level
 * makes possible. The amounts come from one record of authored values, those for DNA by the
 * species' rarity. TellHybridsOf builds on DiscoverHybridsOf and pushes one message for each new
 * hybrid.
 */
#include "backend/player/evolution.h"

#include <algorithm>

#include "backend/player/status.h"
#include "commands/roster/creature_lists.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/player_experience.h"
#include "data/records/creatures/recipe.h"

namespace Backend {

using namespace Zal;

namespace {
Ptr<ExperienceValuesDB> Values() { return DataLink<ExperienceValuesDB>("experience_values").GetOrDefault(); }

int64_t PerDna(const std::vector<ExperienceEntryData>& values, const CreatureStaticData& species) {
  const auto entry =
      std::ranges::find(values, species.RarityData.Guid, [](const auto& each) { return each.Rarity.Guid; });
  // A rarity without an entry brings nothing. If an entry says 5, then 20 DNA bring 100; without
  // one they bring 0.
  return entry == values.end() ? 0 : entry->Experience;
}
}  // namespace

int64_t ExperienceForCreature() { return Values()->ExperiencePerRoster; }

int64_t ExperienceForDna(const CreatureStaticData& species, int64_t dna) {
  return PerDna(Values()->LabExperiencePerDna, species) * dna;
}

int64_t ExperienceForGift(const CreatureStaticData& species, int64_t dna) {
  return PerDna(Values()->GiftingExperiencePerDna, species) * dna;
}

void GainExperience(Account& player, int64_t experience, ExperienceGained& answer) {
  const Progress progress = GainExperience(player, experience);
  answer.Experience = progress.Experience;
  answer.LevelUpCount = progress.LevelUpCount;
  answer.NewExperience = progress.NewExperience;
  // Copied after the gain, so the answer holds the status as it stands then.
  answer.PlayerStatus = New<PlayerStatus>(player.Get<Status>());
}

// The player must own the species if a recipe uses it, since the level is read from his creature.
Creatures::List DiscoverHybridsOf(Account& player, const std::string& speciesGuid) {
  Creatures& creatures = player.Get<Creatures>();
  const Ptr<Creature> ingredient = creatures.Find(speciesGuid);
  Creatures::List discovered;
  for (const auto& [_, recipe] : GetTable<Recipe>()) {
    const bool isIngredient =
        recipe->Ingredient1.Guid == speciesGuid || recipe->Ingredient2.Guid == speciesGuid;
    const Ptr<CreatureStaticData> hybrid = recipe->Result.GetNoWarning();
    if (!isIngredient || !hybrid || !hybrid->IsPlayable()) continue;
    if (!recipe->IsLevelHighEnoughForFusion(ingredient->Level)) continue;
    const Ptr<Creature> creature = creatures.Discover(recipe->Result.Guid);
    // Discover gives none for a hybrid that he owns or has met, so two recipes with the same
    // result tell of it once.
    if (!creature) continue;
    discovered.push_back(creature);
    player.Did(CreatureDiscovered{recipe->Result.Guid});
  }
  return discovered;
}

void TellHybridsOf(const Session& session, const std::string& speciesGuid) {
  for (const Ptr<Creature>& hybrid : DiscoverHybridsOf(*session.Player, speciesGuid)) {
    UpdateCreatureDiscoveredList_Response discovery;
    discovery.DiscoveredCreature = hybrid;
    session.Push(discovery);
  }
}

}  // namespace Backend
