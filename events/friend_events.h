// Friends, other players, and what is known of them.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "net/services/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// --- The friend list
using GetFriendsHandler = Handler<>;
inline constinit Event<GetFriendsHandler> GetFriends;
inline void FireGetFriends() { GetFriends.Raise(); }

// What analytics is told that the player does about others.
using FriendListActionHandler = Handler<FriendAction, int64_t, const FriendActionDetails&>;
inline constinit Event<FriendListActionHandler> FriendListAction;
inline void FireFriendListAction(FriendAction action, int64_t accountId, const FriendActionDetails& details) {
  FriendListAction.Raise(action, accountId, details);
}

// --- The server has answered what the player asked of it, or hasn't (net/webservices/outcome_events.h)
using FriendRequestByAccountIdHandler = Handler<const Ptr<OrvexNet::SendFriendRequestByAccountId>&>;
inline constinit Event<FriendRequestByAccountIdHandler> FriendRequestByAccountId;
inline void FireFriendRequestByAccountId(const Ptr<OrvexNet::SendFriendRequestByAccountId>& request) {
  FriendRequestByAccountId.Raise(request);
}

using SendFriendRequestByGamerIdHandler = Handler<const Ptr<OrvexNet::SendFriendRequestByGamerId>&>;
inline constinit Event<SendFriendRequestByGamerIdHandler> FriendRequestByGamerId;
inline void FireFriendRequestByGamerId(const Ptr<OrvexNet::SendFriendRequestByGamerId>& request) {
  FriendRequestByGamerId.Raise(request);
}

using AcceptFriendRequestHandler = Handler<int64_t, const Ptr<OrvexNet::AcceptFriendRequest>&>;
inline constinit Event<AcceptFriendRequestHandler> AcceptFriendRequest;
inline void FireAcceptFriendRequest(int64_t accountId, const Ptr<OrvexNet::AcceptFriendRequest>& request) {
  AcceptFriendRequest.Raise(accountId, request);
}

using DeclineFriendRequestHandler = Handler<int64_t, bool>;
inline constinit Event<DeclineFriendRequestHandler> DeclineFriendRequest;
inline void FireDeclineFriendRequest(int64_t accountId, bool result) {
  DeclineFriendRequest.Raise(accountId, result);
}

using RemoveFriendHandler = Handler<const Ptr<OrvexNet::RemoveFriendRequest>&>;
inline constinit Event<RemoveFriendHandler> RemoveFriend;
inline void FireRemoveFriend(const Ptr<OrvexNet::RemoveFriendRequest>& request) {
  RemoveFriend.Raise(request);
}

using ImportFriendsFromFacebookHandler = Handler<const Ptr<OrvexNet::ImportFriendsFromFacebookRequest>&>;
inline constinit Event<ImportFriendsFromFacebookHandler> ImportFriendsFromFacebook;
inline void FireImportFriendsFromFacebook(const Ptr<OrvexNet::ImportFriendsFromFacebookRequest>& request) {
  ImportFriendsFromFacebook.Raise(request);
}

using AddSuggestedFriendHandler = Handler<int64_t, bool>;
inline constinit Event<AddSuggestedFriendHandler> AddSuggestedFriend;
inline void FireAddSuggestedFriend(int64_t accountId, bool result) {
  AddSuggestedFriend.Raise(accountId, result);
}

// --- Somebody asks to be a friend, is asked, or has said yes: with the time of the question, in milliseconds since 1970
using ReceivedPendingInviteHandler = Handler<int64_t, int64_t>;
inline constinit Event<ReceivedPendingInviteHandler> ReceivedPendingInvite;
inline void FireReceivedPendingInvite(int64_t accountId, int64_t timestamp) {
  ReceivedPendingInvite.Raise(accountId, timestamp);
}

// Only developers' menus say so.
using ReceivedSentInviteHandler = Handler<int64_t, int64_t>;
inline constinit Event<ReceivedSentInviteHandler> ReceivedSentInvite;
inline void FireReceivedSentInvite(int64_t accountId, int64_t timestamp) {
  ReceivedSentInvite.Raise(accountId, timestamp);
}

using ReceivedInviteAcceptanceHandler = Handler<int64_t, int64_t>;
inline constinit Event<ReceivedInviteAcceptanceHandler> ReceivedInviteAcceptance;
inline void FireReceivedInviteAcceptance(int64_t accountId, int64_t timestamp) {
  ReceivedInviteAcceptance.Raise(accountId, timestamp);
}

// --- Battles against a friend
using ChallengeFriendHandler = Handler<int64_t, const GamerInfo&>;
inline constinit Event<ChallengeFriendHandler> ChallengeFriend;
inline void FireChallengeFriend(int64_t accountId, const GamerInfo& gamerInfo) {
  ChallengeFriend.Raise(accountId, gamerInfo);
}

// The player himself hasn't come so far yet.
using FriendlyChallengedLockedHandler = Handler<>;
inline constinit Event<FriendlyChallengedLockedHandler> FriendlyChallengedLocked;
inline void FireFriendlyChallengedLocked() { FriendlyChallengedLocked.Raise(); }

// The player's own challenge comes to nothing. Analytics hears of what he has done himself.
using CancelChallengeFriendHandler = Handler<int64_t, bool>;
inline constinit Event<CancelChallengeFriendHandler> CancelChallengeFriend;
inline void FireCancelChallengeFriend(int64_t accountId, bool trackAction) {
  CancelChallengeFriend.Raise(accountId, trackAction);
}

// A friend challenges him. The second one comes when the game has taken note of it.
using ReceiveFriendChallengeHandler = Handler<int64_t, const std::string&, int64_t>;
inline constinit Event<ReceiveFriendChallengeHandler> ReceivedFriendChallenge;
inline void FireReceivedFriendChallenge(int64_t accountId, const std::string& pseudo, int64_t timestamp) {
  ReceivedFriendChallenge.Raise(accountId, pseudo, timestamp);
}

using PostReceivedFriendChallengeHandler = Handler<int64_t, const std::string&, int64_t>;
inline constinit Event<PostReceivedFriendChallengeHandler> PostReceivedFriendChallenge;
inline void FirePostReceivedFriendChallenge(int64_t accountId, const std::string& pseudo, int64_t timestamp) {
  PostReceivedFriendChallenge.Raise(accountId, pseudo, timestamp);
}

using AcceptFriendChallengeHandler = Handler<int64_t>;
inline constinit Event<AcceptFriendChallengeHandler> AcceptFriendChallenge;
inline void FireAcceptFriendChallenge(int64_t timestamp) { AcceptFriendChallenge.Raise(timestamp); }

using RejectFriendChallengeHandler = Handler<int64_t, int64_t, bool>;
inline constinit Event<RejectFriendChallengeHandler> RejectFriendChallenge;
inline void FireRejectFriendChallenge(int64_t accountId, int64_t timestamp, bool trackAction) {
  RejectFriendChallenge.Raise(accountId, timestamp, trackAction);
}

using ChallengerCancelledHandler = Handler<int64_t>;
inline constinit Event<ChallengerCancelledHandler> ChallengerCancelled;
inline void FireChallengerCancelled(int64_t accountId) { ChallengerCancelled.Raise(accountId); }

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

// --- What is known of other players
using GetShortProfileInfoRetrievedHandler = Handler<const Ptr<GetProfileInfo_Response>&>;
inline constinit Event<GetShortProfileInfoRetrievedHandler> ProfileInfoRetrieved;
inline void OnProfileInfoRetrieved(const Ptr<GetProfileInfo_Response>& response) {
  ProfileInfoRetrieved.Raise(response);
}

// Also of one that was known already.
using ProfileInfoFetchedHandler = Handler<const Ptr<ShortProfileInfo>&>;
inline constinit Event<ProfileInfoFetchedHandler> ProfileInfoFetched;
inline void OnProfileInfoFetched(const Ptr<ShortProfileInfo>& profileInfo) {
  ProfileInfoFetched.Raise(profileInfo);
}

using GetLastLoginHandler = Handler<const Ptr<GetLastLogin_Response>&>;
inline constinit Event<GetLastLoginHandler> LastLoginEvent;
inline void FireLastLogin(const Ptr<GetLastLogin_Response>& response) { LastLoginEvent.Raise(response); }

// --- What can be done about somebody: the player has tapped on him in a list, has chosen something, and sees it no more
enum class TooltipContext : int32_t { Friend, Guild, Mentee };
using OpenTooltipActionsHandler = Handler<int64_t, TooltipContext>;
inline constinit Event<OpenTooltipActionsHandler> OpenTooltipActions;
inline void OnOpenTooltipActions(int64_t accountId, TooltipContext context) {
  OpenTooltipActions.Raise(accountId, context);
}

using CloseTooltipActionsHandler = Handler<>;
inline constinit Event<CloseTooltipActionsHandler> CloseTooltipActions;
inline void OnCloseTooltipActions() { CloseTooltipActions.Raise(); }

using CloseTooltipHandler = Handler<>;
inline constinit Event<CloseTooltipHandler> CloseTooltipEvent;
inline void FireCloseTooltipEvent() { CloseTooltipEvent.Raise(); }

// --- Players whom the player brought to the game
using ReferredFriendSaveLoadedHandler = Handler<>;
inline constinit Event<ReferredFriendSaveLoadedHandler> ReferredFriendSaveLoaded;
inline void FireReferredFriendSaveLoaded() { ReferredFriendSaveLoaded.Raise(); }

using ReferredFriendUpdatedHandler = Handler<const Ptr<AddOrUpdateReferredFriend_Response>&>;
inline constinit Event<ReferredFriendUpdatedHandler> ReferredFriendUpdated;
inline void FireReferredFriendUpdated(const Ptr<AddOrUpdateReferredFriend_Response>& response) {
  ReferredFriendUpdated.Raise(response);
}

using RAFTokenCreatedHandler = Handler<const Ptr<RAFTokenCreated_Response>&>;
inline constinit Event<RAFTokenCreatedHandler> RAFTokenCreated;
inline void FireRAFTokenCreated(const Ptr<RAFTokenCreated_Response>& response) {
  RAFTokenCreated.Raise(response);
}

using ReferredFriendRewardClaimedHandler = Handler<const RewardAnswer&>;
inline constinit Event<ReferredFriendRewardClaimedHandler> ReferredFriendRewardClaimed;
inline void FireReferredFriendRewardClaimed(const RewardAnswer& rewards) {
  ReferredFriendRewardClaimed.Raise(rewards);
}

using RecruitRemovedResultHandler = Handler<>;
inline constinit Event<RecruitRemovedResultHandler> RecruitRemovedResult;
inline void FireRecruitRemovedResult() { RecruitRemovedResult.Raise(); }

using AutoAcceptFriendResultHandler = Handler<>;
inline constinit Event<AutoAcceptFriendResultHandler> AutoAcceptFriendResult;
inline void FireAutoAcceptFriendResult() { AutoAcceptFriendResult.Raise(); }

using ForceCleanedReferredFriendSaveHandler = Handler<>;
inline constinit Event<ForceCleanedReferredFriendSaveHandler> ForceCleanedReferredFriendSave;
inline void FireForceCleanedReferredFriendSave() { ForceCleanedReferredFriendSave.Raise(); }

using ReferredFriendFlagsUpdatedHandler = Handler<>;
inline constinit Event<ReferredFriendFlagsUpdatedHandler> ReferredFriendFlagsUpdated;
inline void FireReferredFriendFlagsUpdated() { ReferredFriendFlagsUpdated.Raise(); }

// For developers: what the server has said to a cheat.
using DebugRafInfoUpdatedHandler = Handler<const std::string&>;
inline constinit Event<DebugRafInfoUpdatedHandler> DebugRafInfoUpdated;
inline void FireDebugRafInfoUpdated(const std::string& result) { DebugRafInfoUpdated.Raise(result); }

// --- The social menu
using SocialTabSelectedHandler = Handler<SocialTab>;
inline constinit Event<SocialTabSelectedHandler> SocialTabSelected;
inline void OnSocialTabSelected(SocialTab tab) { SocialTabSelected.Raise(tab); }

using OpenSocialTabHandler = Handler<SocialTab>;
inline constinit Event<OpenSocialTabHandler> OnOpenSocialTab;
inline void FireOpenSocialTab(SocialTab tab) { OnOpenSocialTab.Raise(tab); }

// The player has left it, with this tab open.
using SocialMenuPopupClosedHandler = Handler<SocialTab>;
inline constinit Event<SocialMenuPopupClosedHandler> SocialMenuPopupClosedEvent;
inline void FireSocialMenuPopupClosedEvent(SocialTab tab) { SocialMenuPopupClosedEvent.Raise(tab); }

}  // namespace Zal::EventDelegate
