// The creatures that a player has chosen for one kind of battle, in the order of their slots.
#pragma once
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/fields/fields.h"

namespace Zal {

// Kinds of battle. Decks carry the name.
enum class CreatureDeckContextId : int32_t {
  PVP,
  FRIENDLYBATTLE,
  TOURNAMENT,
  PVECHALLENGE,
  RAID,
  BRAWL,
  CHEAT
};
std::span<const Engine::EnumerationName> NamesOf(CreatureDeckContextId);

class CreatureDeck : public Engine::Object {
 public:
  static constexpr size_t MAX_CREATURE_PER_DECK = 8;
  static constexpr std::string_view DEFAULT_DECK_SUBID = "MainDeck";

  CreatureDeck() = default;
  CreatureDeck(CreatureDeckContextId context, std::string subId);
  void Describe(Engine::Fields& fields) override;

  std::string DeckContext;
  // Which of the decks for this kind of battle: the main one, or one for an event by its tracking id.
  std::string DeckSubId;
  std::vector<std::string> CreatureList;  // GUIDs of species

  // None for a kind of battle that this client doesn't know.
  std::optional<CreatureDeckContextId> GetContext() const;
  // Its kind of battle, and the event that it is for.
  std::string GetName() const;
  // Its creatures can't be placed in sanctuaries.
  bool IsBlockingSanctuary() const;
  bool Contains(const std::string& creatureDataId) const;
  // Answers false when there is nothing to remove.
  bool SwapCreature(const std::string& add, const std::string& remove);
};

// What developers send to play with any teams.
class TeamDecks {
 public:
  void Describe(Engine::Fields& fields) {
    fields("teamcheatdeck", Decks);
    fields("csl", CheatCreatureSkinMap, Engine::Optional{});
  }

  std::vector<Engine::Ptr<CreatureDeck>> Decks;
  std::unordered_map<std::string, std::string> CheatCreatureSkinMap;  // skins by species
};

}  // namespace Zal
