#include "social/friendships/friend_action.h"

#include "analytics/hub/analytics_utilities.h"
#include "events/friend_events.h"
#include "session/time/network_timer.h"

namespace Zal {

void TrackFriendAction(FriendAction action, int64_t account, const FriendActionDetails& details) {
  constexpr const char* ACTIONS[] = {"Invite Friend", "Invite Battle", "Accept Friend Invitation",
                                     "Accept Battle", "View Profile",  "Reject Friend Invitation",
                                     "Reject Battle", "Cancel Battle", "Delete",
                                     "Report"};
  constexpr const char* SOURCES[] = {"na",       "Sharing Link",    "Player Name",
                                     "Facebook", "Recent Opponent", "Guild"};
  const int64_t seconds = (NetworkTimer::GetServerTime() - details.Since) / 1000;
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::FriendListAction,
      {{"action_type", std::string(ACTIONS[static_cast<size_t>(action)])},
       {"duration_pending", details.Since > 0 ? std::to_string(seconds) : std::string("na")},
       {"account_id_interactor", account > 0 ? std::to_string(account) : std::string("na")},
       {"friend_invitation_source", std::string(SOURCES[static_cast<size_t>(details.Source)])}});
  EventDelegate::FireFriendListAction(action, account, details);
}

}  // namespace Zal
