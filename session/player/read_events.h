// The live events that the player has read of, be they news or offers: PlayerStatus::ReadEventList. The server keeps them,
// too.
#pragma once
#include <string>
#include <vector>

namespace Zal {

void MarkEventsAsRead(const std::vector<std::string>& trackingIds);

}  // namespace Zal
