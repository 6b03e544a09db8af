// The teams with which a developer fights when he says so: his own, and his opponent's.
#pragma once
#include "commands/creatures/creature_deck.h"

namespace Backend {

struct CheatDecks {
  static constexpr const char* KIND = "cheat_decks";
  void Describe(Engine::Fields& fields) { fields("teams", Teams); }
  std::vector<Zal::TeamDecks> Teams;
};

}  // namespace Backend
