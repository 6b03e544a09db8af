// The player's creatures, one for each species, and the species that he has only discovered.
#pragma once
#include <string>
#include <vector>

#include "commands/creatures/creature.h"

namespace Backend {

// A deed: he has met a species for the first time.
struct CreatureDiscovered {
  std::string Species;  // its GUID
};

struct Creatures {
  static constexpr const char* KIND = "creatures";
  void Describe(Engine::Fields& fields);

  // By the species' GUID, ready to be asked about costs; none when he has none.
  Engine::Ptr<Zal::Creature> Find(const std::string& speciesGuid) const { return Find(Owned, speciesGuid); }
  Engine::Ptr<Zal::Creature> FindDiscovered(const std::string& speciesGuid) const {
    return Find(Discovered, speciesGuid);
  }

  // A new one, in place of what was only discovered.
  Engine::Ptr<Zal::Creature> Add(const std::string& speciesGuid, int32_t level);
  // Gives the creature a level, and the stat tokens that come with it.
  static void Raise(Zal::Creature& creature, int32_t level);
  // Those that are spent, too. They are spent anew at once when the player leaves that to the game.
  static void ReturnTokens(Zal::Creature& creature);
  // None for a species that he knows already.
  Engine::Ptr<Zal::Creature> Discover(const std::string& speciesGuid);

  using List = std::vector<Engine::Ptr<Zal::Creature>>;
  List Owned, Discovered;

 private:
  static Engine::Ptr<Zal::Creature> Find(const List& list, const std::string& speciesGuid);
};

}  // namespace Backend
