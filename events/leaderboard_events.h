// Rankings of players and alliances.
#pragma once
#include "events/event.h"
#include "net/services/forward.h"

namespace Zal::EventDelegate {

// The server has told how some players stand; with nothing when it hasn't.
using GetLeaderboardScoresByAccountIdsHandler =
    Handler<const Ptr<OrvexNet::LeaderboardScoresByAccountIdsResponse>&>;
inline constinit Event<GetLeaderboardScoresByAccountIdsHandler> OnGetLeaderboardScoresByAccountIds;
inline void FireOnGetLeaderboardScoresByAccountIds(
    const Ptr<OrvexNet::LeaderboardScoresByAccountIdsResponse>& response) {
  OnGetLeaderboardScoresByAccountIds.Raise(response);
}

// --- What the player looks at
// One of them, an account or an alliance, on his rank.
using InspectEntityHandler = Handler<int64_t, int32_t>;
inline constinit Event<InspectEntityHandler> InspectEntityEvent;
inline void FireInspectEntity(int64_t entity, int32_t rank) { InspectEntityEvent.Raise(entity, rank); }

using LeaderboardClosedHandler = Handler<>;
inline constinit Event<LeaderboardClosedHandler> LeaderboardClosedEvent;
inline void FireLeaderboardClosed() { LeaderboardClosedEvent.Raise(); }

}  // namespace Zal::EventDelegate
