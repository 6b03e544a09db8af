// The computer's creatures where no record of a battle says whom it brings.
#pragma once
#include "backend/framework/account.h"
#include "commands/creatures/creature.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/settings/game_mode_static_data.h"

namespace Backend {
// With the stats that the computer's creatures have.
Engine::Ptr<Zal::Creature> NewOpponent(const std::string& species, int32_t level);

// Whom the computer's team is to meet.
struct Opposition {
  int32_t Trophies;
  std::vector<Engine::Ptr<Zal::Creature>> Team;  // whom it shouldn't outdo by much; none in tournaments
  bool IsElite = false;
  Engine::Ptr<Zal::ITeamGeneratorStatic> Generator = nullptr;  // none: the mode's
};

// Creatures up to the rarity and the level that fit the player's trophies, in any order.
std::vector<Engine::Ptr<Zal::Creature>> DrawCreatures(World& world, const Opposition& opposition,
                                                      const Zal::GameModeStaticData& mode, size_t count);

}  // namespace Backend
