// Friends, other players, and what is known of them.
#pragma once
#include "core/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// --- The friend list
using GetFriendsHandler = Handler<>;
inline constinit Event<GetFriendsHandler> GetFriends;
inline void FireGetFriends() { GetFriends.Raise(); }

// --- Battles against a friend
using ChallengeFriendHandler = Handler<int64_t, const GamerInfo&>;
inline constinit Event<ChallengeFriendHandler> ChallengeFriend;
inline void FireChallengeFriend(int64_t accountId, const GamerInfo& gamerInfo) {
  ChallengeFriend.Raise(accountId, gamerInfo);
}

// --- Who is online
using PresenceStatusChangedHandler = Handler<int64_t, PresenceStatus>;
inline constinit Event<PresenceStatusChangedHandler> PresenceStatusChanged;
inline void FirePresenceStatusChanged(int64_t accountId, PresenceStatus status) {
  PresenceStatusChanged.Raise(accountId, status);
}

// How they are sorted, as the player has chosen.
using UserSortingPopupChangedHandler = Handler<UserSortingType, SortingDirection, const std::string&>;
inline constinit Event<UserSortingPopupChangedHandler> UserSortingPopupChanged;
inline void FireUserSortingPopupChanged(UserSortingType sortingType, SortingDirection direction,
                                        const std::string& categoryName) {
  UserSortingPopupChanged.Raise(sortingType, direction, categoryName);
}

// --- Players whom the player brought to the game
using ReferredFriendSaveLoadedHandler = Handler<>;
inline constinit Event<ReferredFriendSaveLoadedHandler> ReferredFriendSaveLoaded;
inline void FireReferredFriendSaveLoaded() { ReferredFriendSaveLoaded.Raise(); }

// --- The social menu
using SocialTabSelectedHandler = Handler<SocialTab>;
inline constinit Event<SocialTabSelectedHandler> SocialTabSelected;
inline void OnSocialTabSelected(SocialTab tab) { SocialTabSelected.Raise(tab); }

using OpenSocialTabHandler = Handler<SocialTab>;
inline constinit Event<OpenSocialTabHandler> OnOpenSocialTab;
inline void FireOpenSocialTab(SocialTab tab) { OnOpenSocialTab.Raise(tab); }

}  // namespace Zal::EventDelegate
