/*
 * Builds cards with their species looked up by id, and fills decks within their limits.
 */
#include "commands/creatures/card_deck.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "engine/core/contains.h"

namespace Zal {

Card::Card(int32_t cardId, int64_t owner, int32_t level, const std::string& creatureId,
           int32_t creatureUniqueId)
    : CardId(cardId),
      Level(level),
      PlayerID(owner),
      CreatureUniqueId(creatureUniqueId),
      CreatureStaticData(DataManager::Instance().GetCreatureData(creatureId)) {}

bool Deck::AddCard(const CardPtr& card) {
  if (static_cast<int32_t>(_cards.size()) >= MaxCards || Engine::Contains(_cards, card)) return false;
  _cards.push_back(card);
  return true;
}

void Deck::SetCards(const std::vector<CardPtr>& cards) {
  _cards.clear();
  // The search serves as a loop that ends at the first refusal. Of the cards A, B, A, C only A and
  // B get in, as C is no longer tried.
  std::ranges::find_if_not(cards, [this](const CardPtr& card) { return AddCard(card); });
}

}  // namespace Zal
