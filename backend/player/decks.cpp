/*
 * Finds and changes a player's teams by context and sub-id. Main and Put add a deck only when Find
 * knows none for the same pair, so they never make a second one.
 */
#include "backend/player/decks.h"

#include <algorithm>

namespace Backend {

using Zal::CreatureDeck;

Engine::Ptr<CreatureDeck> Decks::Find(const std::string& context, const std::string& subId) const {
  const auto place = std::ranges::find_if(All, [&](const Engine::Ptr<CreatureDeck>& deck) {
    return deck->DeckContext == context && deck->DeckSubId == subId;
  });
  return place == All.end() ? nullptr : *place;
}

Engine::Ptr<CreatureDeck> Decks::Main() {
  const CreatureDeck main(Zal::CreatureDeckContextId::PVP, std::string(CreatureDeck::DEFAULT_DECK_SUBID));
  if (const auto known = Find(main.DeckContext, main.DeckSubId)) return known;
  All.push_back(Engine::New<CreatureDeck>(main));
  return All.back();
}

Engine::Ptr<CreatureDeck> Decks::Join(const std::string& species) {
  const Engine::Ptr<CreatureDeck> team = Main();
  // A full team is left as it is, and so is one that has the species: none tells the caller that
  // nothing changed.
  if (team->CreatureList.size() >= CreatureDeck::MAX_CREATURE_PER_DECK || team->Contains(species))
    return nullptr;
  team->CreatureList.push_back(species);
  return team;
}

void Decks::Put(const Engine::Ptr<CreatureDeck>& deck) {
  if (const auto known = Find(deck->DeckContext, deck->DeckSubId)) {
    // Only the creatures are taken over, so whoever holds a pointer to the known deck sees the new
    // team.
    known->CreatureList = deck->CreatureList;
  } else {
    All.push_back(deck);
  }
}

}  // namespace Backend
