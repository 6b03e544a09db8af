/*
 * Translates a deck's kind of battle between the text that travels and the enumeration, and
 * answers what follows from that kind. DeckContext holds only the text; GetContext looks it up in
 * CONTEXTS at each call, so GetName and IsBlockingSanctuary follow a changed text at once. Where
 * the answer depends on an event, they ask the running game about DeckSubId.
 */
#include "commands/creatures/creature_deck.h"

#include <algorithm>
#include <array>

#include "data/framework/running_game.h"
#include "data/records/battles/tournament_rule_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {
// Has to keep the order of CreatureDeckContextId: the constructor uses the value as a position
// here, while GetContext casts Number back.
constexpr std::array<Engine::EnumerationName, 7> CONTEXTS = {{{0, "PVP"},
                                                              {1, "FRIENDLYBATTLE"},
                                                              {2, "TOURNAMENT"},
                                                              {3, "PVECHALLENGE"},
                                                              {4, "RAID"},
                                                              {5, "BRAWL"},
                                                              {6, "CHEAT"}}};
}

std::span<const Engine::EnumerationName> NamesOf(CreatureDeckContextId) { return CONTEXTS; }

// A value outside the table throws from at, before a deck can exist without a kind.
CreatureDeck::CreatureDeck(CreatureDeckContextId context, std::string subId)
    : DeckContext(CONTEXTS.at(static_cast<size_t>(context)).Name), DeckSubId(std::move(subId)) {}

void CreatureDeck::Describe(Engine::Fields& fields) {
  fields("did", DeckContext);
  fields("dsid", DeckSubId, Engine::Optional{});
  fields("cl", CreatureList);
}

std::optional<CreatureDeckContextId> CreatureDeck::GetContext() const {
  const auto context = std::ranges::find(CONTEXTS, DeckContext, &Engine::EnumerationName::Name);
  if (context == CONTEXTS.end()) return std::nullopt;
  return static_cast<CreatureDeckContextId>(context->Number);
}

std::string CreatureDeck::GetName() const {
  using enum CreatureDeckContextId;
  const auto context = GetContext();
  // An empty optional differs from both values, so an unknown kind returns its raw text here.
  if (context != TOURNAMENT && context != PVECHALLENGE) return DeckContext;
  const std::string event = RunningGame::Current().NameOfEvent(DeckSubId);
  return event.empty() ? DeckContext : DeckContext + " " + event;
}

bool CreatureDeck::IsBlockingSanctuary() const {
  using enum CreatureDeckContextId;
  const auto context = GetContext();
  if (context == TOURNAMENT) {
    const auto rules = RunningGame::Current().RulesOfTournament(DeckSubId);
    return rules && rules->IsEntered;
  }
  return context == PVP || context == FRIENDLYBATTLE;
}

bool CreatureDeck::Contains(const std::string& creatureDataId) const {
  return Engine::Contains(CreatureList, creatureDataId);
}

bool CreatureDeck::SwapCreature(const std::string& add, const std::string& remove) {
  // Only the first match is replaced, and in place, so the other slots keep their order.
  const auto slot = std::ranges::find(CreatureList, remove);
  if (slot == CreatureList.end()) return false;
  *slot = add;
  return true;
}

}  // namespace Zal
