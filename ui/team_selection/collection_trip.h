// The player leaves the team selection to make a creature stronger, and comes back to it afterwards.
#pragma once
#include <functional>

#include "commands/creatures/creature.h"

namespace Zal {

// Asks whether he wants that. The selection is closed then, and opened anew once he is back in the main menu.
void OfferCollectionTrip(const Creature& creature, std::function<void()> openSelection);

}  // namespace Zal
