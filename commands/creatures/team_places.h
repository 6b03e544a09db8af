// Which places of a team may stay empty. The team selection and the server go by the same.
#pragma once
#include "commands/creatures/creature_deck.h"
#include "data/records/battles/constraint.h"

namespace Zal {

// A species for each place, or nothing.
using TeamPlaces = std::vector<std::string>;

// In most battles: more places are filled than left open that ask for something.
bool MayBegin(const TeamPlaces& team, const std::vector<Ptr<ITeamSelectSlotData>>& rules);
// Somebody stands in each of the first places.
bool AreFilled(const TeamPlaces& team, size_t count);

// It matters who stands where, so that the team keeps its gaps.
bool MayHaveGaps(const CreatureDeck& deck);

}  // namespace Zal
