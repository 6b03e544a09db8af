// Cards of creatures, and a hand of them: a deck takes each card once, and so many in all.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "data/records/forward.h"
#include "engine/core/ptr.h"

namespace Zal {

// Two cards with the same values are still two cards.
struct Card {
  // The species by its id; the default one when there is none.
  Card(int32_t cardId, int64_t owner, int32_t level, const std::string& creatureId, int32_t creatureUniqueId);

  int32_t CardId, Level;
  int64_t PlayerID;  // the owner's account
  int32_t CreatureUniqueId;
  Engine::Ptr<Zal::CreatureStaticData> CreatureStaticData;
  bool IsLocked = false;
  int32_t SlotId = 0;
};

class Deck {
 public:
  using CardPtr = Engine::Ptr<Card>;

  int32_t MaxCards = 8;
  const std::vector<CardPtr>& Cards() const { return _cards; }

  // Answers whether there was room, and the card wasn't there yet.
  bool AddCard(const CardPtr& card);
  // Takes them in their order, up to the first one that it can't.
  void SetCards(const std::vector<CardPtr>& cards);
  void RemoveCard(const CardPtr& card) { std::erase(_cards, card); }

 private:
  std::vector<CardPtr> _cards;
};

}  // namespace Zal
