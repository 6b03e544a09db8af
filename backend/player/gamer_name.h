// Under which name other players know an account. Nobody can choose his own yet.
#pragma once
#include "backend/account.h"
#include "commands/social/gamer_info.h"

namespace Backend {

Zal::GamerInfo GamerInfoOf(const Account& player);

}  // namespace Backend
