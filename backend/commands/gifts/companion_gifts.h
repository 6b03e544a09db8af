// The companions in the player's alliance give what others ask for, and want something, too.
#pragma once
#include "backend/framework/account.h"

namespace Backend {

// One of them asks for DNA that the player can spare, unless one has done so lately.
void LetCompanionAsk(Account& player);
// What they have given by now, however long the server has slept.
void LetCompanionsGive(World& world, int64_t alliance);

}  // namespace Backend
