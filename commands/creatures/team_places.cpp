/*
 * Judges a team by which of its places are filled and what the rules ask of each place, without
 * looking at the species themselves.
 */
#include "commands/creatures/team_places.h"

#include <algorithm>

namespace Zal {

bool MayBegin(const TeamPlaces& team, const std::vector<Ptr<ITeamSelectSlotData>>& rules) {
  const auto filled = std::ranges::count_if(team, [](const auto& species) { return !species.empty(); });
  // A place past the team's end counts as open. One that asks for nothing doesn't count: with two
  // open that do, three species are enough, two aren't.
  int32_t missing = 0;
  for (size_t place = 0; place < rules.size(); ++place) {
    const bool isOpen = place >= team.size() || team[place].empty();
    if (isOpen && rules[place] && !rules[place]->GetConstraints().empty()) ++missing;
  }
  return filled > missing;
}

bool AreFilled(const TeamPlaces& team, size_t count) {
  // The size is checked first, since the range would otherwise run past the team's end.
  return team.size() >= count && std::none_of(team.begin(), team.begin() + static_cast<ptrdiff_t>(count),
                                              [](const auto& species) { return species.empty(); });
}

bool MayHaveGaps(const CreatureDeck& deck) {
  const auto kind = deck.GetContext();
  return kind == CreatureDeckContextId::BRAWL || kind == CreatureDeckContextId::PVECHALLENGE;
}

}  // namespace Zal
