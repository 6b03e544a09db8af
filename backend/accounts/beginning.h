// What a new player has.
#pragma once
#include "backend/framework/account.h"
#include "backend/framework/beginning.h"

namespace Backend {

void Begin(Account& player, const Beginning& beginning);

}  // namespace Backend
