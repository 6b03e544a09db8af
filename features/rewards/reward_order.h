// The order in which rewards are shown: collectibles first, generic DNA last, everything else as it came.
#pragma once
#include "commands/rewards/reward.h"

namespace Zal {

// Also within the lists.
void SortForPresentation(Reward::Rewards& rewards);

}  // namespace Zal
