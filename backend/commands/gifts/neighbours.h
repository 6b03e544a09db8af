// The neighbours in the player's alliance want something, too.
#pragma once
#include "backend/account.h"

namespace Backend {

// One of them asks for DNA that the player can spare, unless one has done so lately.
void LetNeighbourAsk(Account& player);

}  // namespace Backend
