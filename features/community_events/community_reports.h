// What analytics hear of community events, as the server tells how far the player and all others are.
#pragma once
#include "commands/live_events/community_messages.h"
#include "data/records/events/community_event.h"

namespace Zal {

void ReportCommunityEvent(const CommunityEvent& event, const CommunityEventProgress& before,
                          const CommunityEventProgress& now);

}  // namespace Zal
