/*
 * Turns a deck or a list of species into a team for battle. MainTeamOf only chooses; the checks
 * are all in TeamOf, which throws Refused, also for a player without creatures.
 */
#include "backend/player/teams.h"

#include <algorithm>
#include <set>

#include "backend/framework/refused.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"

namespace Backend {

using namespace Zal;

std::vector<Ptr<Creature>> MainTeamOf(Account& player, const Ptr<CreatureDeck>& deck) {
  std::vector<std::string> chosen = (deck ? deck : player.Get<Decks>().Main())->CreatureList;
  // Empty entries would count as duplicates or unknown creatures in TeamOf.
  std::erase(chosen, "");
  if (!chosen.empty()) return TeamOf(player, chosen);
  // A copy, so that sorting leaves the player's own order alone. Without a chosen team, his
  // highest levels go, equals in the order he has them.
  auto owned = player.Get<Creatures>().Owned;
  std::ranges::stable_sort(owned, std::greater(), [](const auto& creature) { return creature->Level; });
  for (size_t place = 0; place < std::min(owned.size(), LARGEST_TEAM); ++place)
    chosen.push_back(owned[place]->CreatureDataId);
  return TeamOf(player, chosen);
}

std::vector<Ptr<Creature>> TeamOf(Account& player, const std::vector<std::string>& species) {
  if (std::set(species.begin(), species.end()).size() != species.size())
    throw Refused(CommandResults::INVALID_CREATURE_DUPLICATED);
  std::vector<Ptr<Creature>> team;
  for (const std::string& guid : species) {
    const auto owned = player.Get<Creatures>().Find(guid);
    if (!owned) throw Refused(CommandResults::INVALID_PVE_CREATURES);
    // The team gets copies: what changes on them doesn't change the player's own creatures.
    team.push_back(New<Creature>(*owned));
  }
  if (team.empty() || team.size() > CreatureDeck::MAX_CREATURE_PER_DECK)
    throw Refused(CommandResults::INVALID_PVE_CREATURES);
  return team;
}

}  // namespace Backend
