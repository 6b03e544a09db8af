#include "events/friend_events.h"

namespace Zal::EventDelegate {

constinit Event<GetFriendsHandler> GetFriends;
constinit Event<ChallengeFriendHandler> ChallengeFriend;
constinit Event<PresenceStatusChangedHandler> PresenceStatusChanged;
constinit Event<UserSortingPopupChangedHandler> UserSortingPopupChanged;
constinit Event<ReferredFriendSaveLoadedHandler> ReferredFriendSaveLoaded;
constinit Event<SocialTabSelectedHandler> SocialTabSelected;
constinit Event<OpenSocialTabHandler> OnOpenSocialTab;

}  // namespace Zal::EventDelegate
