// How rewards are shown: collectibles first, generic DNA last, everything else as it came. What is special has a screen of its
// own, and the others are shown together.
#pragma once
#include "features/rewards/reward_ledger.h"

namespace Zal {

// Also within the lists.
void SortForPresentation(Reward::Rewards& rewards);

// What lists hold takes their place. Incubators stay closed.
Reward::Rewards UnpackLists(const Reward::Rewards& rewards);

// What opens, a creature that the player meets, and skins.
bool HasOwnScreen(const Reward& reward);
// There is some of it. When he has read it in a list already, it is special, or there is no room for it.
bool IsWorthShowing(const Reward& reward, RewardOrigin origin);

}  // namespace Zal
