/*
 * Keeps a player's owned creatures and his discovered species in two lists, and moves a species
 * from the second to the first when its creature is made. Levels and stat tokens go through Raise,
 * which Add calls for a new creature and ReturnTokens for one that is counted afresh. Other code
 * reaches the lookups through the answers at the end.
 */
#include "backend/player/creatures.h"

#include <algorithm>

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"

namespace Backend {

void Creatures::Describe(Engine::Fields& fields) {
  fields("owned", Owned);
  fields("discovered", Discovered);
}

Engine::Ptr<Zal::Creature> Creatures::Add(const std::string& speciesGuid, int32_t level) {
  const auto discovered = FindDiscovered(speciesGuid);
  std::erase(Discovered, discovered);
  const auto creature = Engine::New<Zal::Creature>();
  if (discovered) creature->CreatureBookmarkIndex = discovered->CreatureBookmarkIndex;
  // One more than the last in the list, so new creatures must go to the end: after 1, 2 and 3
  // comes 4.
  creature->CreatureUId = Owned.empty() ? 1 : Owned.back()->CreatureUId + 1;
  creature->CreatureDataId = speciesGuid;
  creature->MilestoneLevel = Zal::CreatureMilestoneData::BASE_MILESTONE_LEVEL;
  creature->Initialize();
  Raise(*creature, level);
  Owned.push_back(creature);
  return creature;
}

void Creatures::Raise(Zal::Creature& creature, int32_t level) {
  using Tokens = Zal::CreatureStatDistributionHelper;
  // Counts the tokens between the old level and the new one, so Level must not be set before this.
  creature.UnassignedPoints +=
      Tokens::GetTotalStatPointsFromCreatureLevelChange(creature, creature.Level, level);
  creature.Level = level;
  if (!creature.AutoAssignEnabled) return;
  Tokens::StatLevels levels = creature.GetStatLevels(level);
  creature.UnassignedPoints = Tokens::AutoAssignStatTokens(creature, levels, creature.UnassignedPoints);
  // The levels are a local value, and reach the creature only when they are written back under
  // each stat's name.
  for (const auto& [type, name] : Tokens::ORDERED_STATS) creature.Attributes[name] = levels[type];
}

void Creatures::ReturnTokens(Zal::Creature& creature) {
  creature.Attributes.Clear();
  creature.UnassignedPoints = 0;
  // Raise counts from the level that the creature has. From 0 it gives everything again: a
  // creature of level 10 gets the tokens from 0 to 10.
  const int32_t level = std::exchange(creature.Level, 0);
  Raise(creature, level);
}

Engine::Ptr<Zal::Creature> Creatures::Discover(const std::string& speciesGuid) {
  if (speciesGuid.empty() || Find(speciesGuid) || FindDiscovered(speciesGuid)) return nullptr;
  const auto creature = Engine::New<Zal::Creature>();
  creature->CreatureDataId = speciesGuid;
  creature->MilestoneLevel = Zal::CreatureMilestoneData::BASE_MILESTONE_LEVEL;
  Discovered.push_back(creature);
  // Looked up again instead of returning the new one as it is, because Find also initializes it.
  return FindDiscovered(speciesGuid);
}

// The list is const, but it holds pointers: a lookup resets the data and DNA of the stored
// creature itself, not of a copy.
Engine::Ptr<Zal::Creature> Creatures::Find(const List& list, const std::string& speciesGuid) {
  const auto place = std::ranges::find(
      list, speciesGuid, [](const auto& creature) -> const auto& { return creature->CreatureDataId; });
  if (place == list.end()) return nullptr;
  // The resources know its DNA.
  (*place)->Data = nullptr;
  (*place)->Dna = -1;
  (*place)->Initialize();
  return *place;
}

const Area CREATURE_ANSWERS([](Answers& answers) {
  answers.OwnsCreature = [](Account& player, const std::string& species) {
    return bool(player.Get<Creatures>().Find(species));
  };
  answers.FindCreature = [](Account& player,
                            const Zal::CreatureStaticData& species) -> Engine::Ptr<Zal::ICreature> {
    const std::string guid = Zal::DataManager::Instance().Data.CreatureStaticData.GuidOf(species);
    const Creatures& creatures = player.Get<Creatures>();
    const auto owned = creatures.Find(guid);
    return owned ? owned : creatures.FindDiscovered(guid);
  };
});

}  // namespace Backend
