// Tells the player, once in each run of the game, that a victory would bring less than usual: no place is free for an
// incubator, or today's coins are won. He may fight all the same.
#pragma once
#include <functional>

namespace Zal {

void WarnOfFullRewards(std::function<void()> startBattle);

}  // namespace Zal
