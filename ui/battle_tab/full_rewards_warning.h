// Tells the player that a victory would bring less than usual, when a reason for it is new to him: no place is free for an
// incubator, or today's coins are won. He may fight all the same.
#pragma once
#include "core/params/callback.h"

namespace Zal {

// What he wins in any case is named by a localisation key.
void WarnOfFullRewards(Callback<> startBattle, const char* stillWon = "IDS_STILL_WON_TROPHIES");

}  // namespace Zal
