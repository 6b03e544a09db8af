// The player leaves the team selection to make a creature stronger, and comes back to it afterwards.
#pragma once
#include "commands/creatures/creature.h"
#include "core/params/callback.h"
#include "creatures/forward.h"

namespace Zal {

// What brings him back: that he leaves the creature's sheet, or that he goes from his collection to the battle tab. While he
// is in the collection, the tab reminds him of his mission, and he can look after other creatures, too.
enum class WayBack { FromSheet, ByBattleTab };

// The creature can be made, or made stronger, with what he has.
bool IsTripWorthwhile(const Creature& creature);
// Where its sheet has what makes it stronger.
CharacterSheetSection SheetSectionFor(const Creature& creature);

// Asks whether he wants that. The selection is closed then, and opened anew once he is back.
void OfferCollectionTrip(const Creature& creature, Callback<> openSelection,
                         WayBack wayBack = WayBack::FromSheet);
// The same for a place that takes him there and back itself.
void OfferCollectionTripBy(const Creature& creature, const Callback<>& leave);
// For a list of creatures, where there is no team to take it into.
void OfferCollectionVisit(const Creature& creature, Callback<> openList);

}  // namespace Zal
