// The players whom the computer plays (backend/companions/companions.h) have alliances, too: one that takes everybody,
// and one whose leader is asked. Those who are in neither join a player's. When nobody but them is left there, they give it up
// as soon as a player has another one.
#pragma once
#include "backend/framework/world.h"

namespace Backend {

// Founds their alliances when there are none. They speak of themselves in the language of whoever is there first.
void FoundCompanionAlliances(World& world, const std::string& language = "en");

// A moment later they answer who has asked them, and come into the alliance themselves. One whom a player has made the
// leader of his alliance hands it on after some minutes, to the player with the highest role by then. To be called
// whenever somebody waits for them.
void LetCompanionsAct(World& world, int64_t alliance);

}  // namespace Backend
