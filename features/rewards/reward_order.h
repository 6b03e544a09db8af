// How rewards are shown: collectibles first, generic DNA last, everything else as it came. What is special has a screen of its
// own, and the others are shown together.
#pragma once
#include "features/rewards/reward_ledger.h"

namespace Zal {

// Also within the lists.
void SortForPresentation(Reward::Rewards& rewards);

// What lists hold takes their place. Incubators stay closed.
Reward::Rewards UnpackLists(const Reward::Rewards& rewards);

struct RewardScreen {
  Reward::Rewards Rewards;  // one that is special, or all others of a list
  bool IsLast = false;      // of its list
};
// With those for what incubators hold, after each. What the player has read in a list already has none, unless it is special or
// there is no room for it.
std::vector<RewardScreen> ScreensFor(const Reward::Rewards& rewards, RewardOrigin origin);

// Whose DNA it is; none for other rewards.
Ptr<CreatureStaticData> SpeciesOf(const Reward& reward);
// The player's, from the moment at which he has met it.
Ptr<Creature> CreatureOf(const Reward& reward);

}  // namespace Zal
