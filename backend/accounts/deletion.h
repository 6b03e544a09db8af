// A player doesn't want his account any more.
#pragma once
#include "backend/framework/forward.h"

namespace Backend {

// A deed: he is about to go for good. Whoever keeps something of him elsewhere than in his own states forgets it now:
//
//   deeds.On<AccountDeleted>([](Account& player, const AccountDeleted&) { ... });
struct AccountDeleted {};

// Once the present command is saved, and before it is answered: the player's session ends, and nothing of him is left.
void DeleteAccount(Session& session);

}  // namespace Backend
