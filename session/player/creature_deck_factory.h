// Makes the deck with which a player begins in a kind of battle.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"

namespace Zal {

struct TournamentRules;

struct CreatureDeckFactory {
  // How many teams a tournament's deck is chosen from: there may be millions.
  static constexpr int32_t MAX_GENERATION_TRY = 100;

  // Friendly battles begin with the main deck, tournaments with strong creatures that their rules allow, all
  // others without any.
  static Engine::Ptr<CreatureDeck> CreateDeck(CreatureDeckContextId deckContextId, const std::string& subId);
  // As many as fit a deck, the first of them that make an allowed team. When none is found, the first ones.
  static std::vector<Engine::Ptr<Creature>> ChooseTeam(std::vector<Engine::Ptr<Creature>> candidates,
                                                       const TournamentRules& rules);
};

}  // namespace Zal
