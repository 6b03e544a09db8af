// The player's teams for each kind of battle.
#pragma once
#include <string>
#include <vector>

#include "commands/creatures/creature_deck.h"

namespace Backend {

struct Decks {
  static constexpr const char* KIND = "decks";
  void Describe(Engine::Fields& fields) { fields("all", All); }

  // None when he has no such deck.
  Engine::Ptr<Zal::CreatureDeck> Find(const std::string& context, const std::string& subId) const;
  // The one for battles between players; a new one when he has none yet.
  Engine::Ptr<Zal::CreatureDeck> Main();
  // The main team takes its first creatures by itself. None when it has no room, or has the creature already.
  Engine::Ptr<Zal::CreatureDeck> Join(const std::string& species);
  // Takes the place of the one for the same battles.
  void Put(const Engine::Ptr<Zal::CreatureDeck>& deck);

  std::vector<Engine::Ptr<Zal::CreatureDeck>> All;
};

}  // namespace Backend
