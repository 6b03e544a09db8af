// What is left of a player's trophies when a new season begins: the arena in which he stands says how.
#pragma once
#include <cstdint>

#include "data/records/battles/arena_trophy_reset_data.h"

namespace Backend {

// Who has fewer than the record's threshold keeps them. Nobody begins with less than nothing, or with more than its ceiling, if
// it has one.
int32_t TrophiesAfter(const Zal::ArenaTrophyResetData& reset, int32_t trophies);

}  // namespace Backend
