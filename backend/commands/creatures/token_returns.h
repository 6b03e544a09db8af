// Gives players the stat tokens back that they have spent on creatures which designers have changed since then: once for
// each entry of the ResetCreatureStatsConfig.
#pragma once
#include "backend/framework/forward.h"

namespace Backend {

// Whoever has none of these creatures yet has had his turn as well.
void ReturnStatTokens(Account& player);

}  // namespace Backend
