// Friends, other players, and what is known of them.
#pragma once
#include "core/forward.h"
#include "data/records/forward.h"
#include "engine/math/vector.h"
#include "events/event.h"
#include "features/forward.h"
#include "net/services/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// The kind of list whose person opened the tooltip.
enum class TooltipContext : int32_t { Friend, Guild, Mentee };

// --- The friend list and everything the player does in it
using GetFriendsHandler = Handler<>;
extern Event<GetFriendsHandler> GetFriends;
inline void FireGetFriends() { GetFriends.Raise(); }

using FriendListActionHandler = Handler<const Ptr<FriendActionParameters>&>;
extern Event<FriendListActionHandler> FriendListAction;
inline void FireFriendListAction(const Ptr<FriendActionParameters>& parameters) {
  FriendListAction.Raise(parameters);
}

using ImportFriendsFromFacebookHandler = Handler<const Ptr<OrvexNet::ImportFriendsFromFacebookRequest>&>;
extern Event<ImportFriendsFromFacebookHandler> ImportFriendsFromFacebook;
inline void FireImportFriendsFromFacebook(const Ptr<OrvexNet::ImportFriendsFromFacebookRequest>& request) {
  ImportFriendsFromFacebook.Raise(request);
}

using RemoveFriendHandler = Handler<const Ptr<OrvexNet::RemoveFriendRequest>&>;
extern Event<RemoveFriendHandler> RemoveFriend;
inline void FireRemoveFriend(const Ptr<OrvexNet::RemoveFriendRequest>& request) {
  RemoveFriend.Raise(request);
}

using AddSuggestedFriendHandler = Handler<int64_t, bool>;
extern Event<AddSuggestedFriendHandler> AddSuggestedFriend;
inline void FireAddSuggestedFriend(int64_t accountId, bool result) {
  AddSuggestedFriend.Raise(accountId, result);
}

// --- Friend requests
using AcceptFriendRequestHandler = Handler<int64_t, const Ptr<OrvexNet::AcceptFriendRequest>&>;
extern Event<AcceptFriendRequestHandler> AcceptFriendRequest;
inline void FireAcceptFriendRequest(int64_t accountId, const Ptr<OrvexNet::AcceptFriendRequest>& request) {
  AcceptFriendRequest.Raise(accountId, request);
}

using DeclineFriendRequestHandler = Handler<int64_t, bool>;
extern Event<DeclineFriendRequestHandler> DeclineFriendRequest;
inline void FireDeclineFriendRequest(int64_t accountId, bool result) {
  DeclineFriendRequest.Raise(accountId, result);
}

using FriendRequestByAccountIdHandler = Handler<const Ptr<OrvexNet::SendFriendRequestByAccountId>&>;
extern Event<FriendRequestByAccountIdHandler> FriendRequestByAccountId;
inline void FireFriendRequestByAccountId(const Ptr<OrvexNet::SendFriendRequestByAccountId>& request) {
  FriendRequestByAccountId.Raise(request);
}

using SendFriendRequestByGamerIdHandler = Handler<const Ptr<OrvexNet::SendFriendRequestByGamerId>&>;
extern Event<SendFriendRequestByGamerIdHandler> FriendRequestByGamerId;
inline void FireFriendRequestByGamerId(const Ptr<OrvexNet::SendFriendRequestByGamerId>& request) {
  FriendRequestByGamerId.Raise(request);
}

using FriendRequestByTokenHandler = Handler<const Ptr<OrvexNet::SendFriendRequestByToken>&>;
extern Event<FriendRequestByTokenHandler> FriendRequestByToken;
inline void FireFriendRequestByToken(const Ptr<OrvexNet::SendFriendRequestByToken>& request) {
  FriendRequestByToken.Raise(request);
}

using ReceivedPendingInviteHandler = Handler<int64_t, int64_t>;
extern Event<ReceivedPendingInviteHandler> ReceivedPendingInvite;
inline void FireReceivedPendingInvite(int64_t accountId, int64_t timestamp) {
  ReceivedPendingInvite.Raise(accountId, timestamp);
}

using ReceivedSentInviteHandler = Handler<int64_t, int64_t>;
extern Event<ReceivedSentInviteHandler> ReceivedSentInvite;
inline void FireReceivedSentInvite(int64_t accountId, int64_t timestamp) {
  ReceivedSentInvite.Raise(accountId, timestamp);
}

using ReceivedInviteAcceptanceHandler = Handler<int64_t, int64_t>;
extern Event<ReceivedInviteAcceptanceHandler> ReceivedInviteAcceptance;
inline void FireReceivedInviteAcceptance(int64_t accountId, int64_t timestamp) {
  ReceivedInviteAcceptance.Raise(accountId, timestamp);
}

// --- Battles against a friend
using FriendlyChallengedLockedHandler = Handler<>;
extern Event<FriendlyChallengedLockedHandler> FriendlyChallengedLocked;
inline void FireFriendlyChallengedLocked() { FriendlyChallengedLocked.Raise(); }

using ChallengeFriendHandler = Handler<int64_t, const GamerInfo&>;
extern Event<ChallengeFriendHandler> ChallengeFriend;
inline void FireChallengeFriend(int64_t accountId, const GamerInfo& gamerInfo) {
  ChallengeFriend.Raise(accountId, gamerInfo);
}

using CancelChallengeFriendHandler = Handler<int64_t, bool>;
extern Event<CancelChallengeFriendHandler> CancelChallengeFriend;
inline void FireCancelChallengeFriend(int64_t accountId, bool trackAction) {
  CancelChallengeFriend.Raise(accountId, trackAction);
}

using ChallengerCancelledHandler = Handler<int64_t>;
extern Event<ChallengerCancelledHandler> ChallengerCancelled;
inline void FireChallengerCancelled(int64_t accountId) { ChallengerCancelled.Raise(accountId); }

using ReceiveFriendChallengeHandler = Handler<int64_t, const std::string&, int64_t>;
extern Event<ReceiveFriendChallengeHandler> ReceivedFriendChallenge;
inline void FireReceivedFriendChallenge(int64_t accountId, const std::string& name, int64_t timestamp) {
  ReceivedFriendChallenge.Raise(accountId, name, timestamp);
}

using PostReceivedFriendChallengeHandler = Handler<int64_t, const std::string&, int64_t>;
extern Event<PostReceivedFriendChallengeHandler> PostReceivedFriendChallenge;
inline void FirePostReceivedFriendChallenge(int64_t accountId, const std::string& name, int64_t timestamp) {
  PostReceivedFriendChallenge.Raise(accountId, name, timestamp);
}

using AcceptFriendChallengeHandler = Handler<int64_t>;
extern Event<AcceptFriendChallengeHandler> AcceptFriendChallenge;
inline void FireAcceptFriendChallenge(int64_t timestamp) { AcceptFriendChallenge.Raise(timestamp); }

using RejectFriendChallengeHandler = Handler<int64_t, int64_t, bool>;
extern Event<RejectFriendChallengeHandler> RejectFriendChallenge;
inline void FireRejectFriendChallenge(int64_t accountId, int64_t timestamp, bool trackAction) {
  RejectFriendChallenge.Raise(accountId, timestamp, trackAction);
}

// --- Who is online, and short profiles
using PresenceStatusChangedHandler = Handler<int64_t, PresenceStatus>;
extern Event<PresenceStatusChangedHandler> PresenceStatusChanged;
inline void FirePresenceStatusChanged(int64_t accountId, PresenceStatus status) {
  PresenceStatusChanged.Raise(accountId, status);
}

using GetLastLoginHandler = Handler<const Ptr<GetLastLogin_Response>&>;
extern Event<GetLastLoginHandler> LastLoginEvent;
inline void FireLastLogin(const Ptr<GetLastLogin_Response>& response) { LastLoginEvent.Raise(response); }

using GetShortProfileInfoRetrievedHandler = Handler<const Ptr<GetProfileInfo_Response>&>;
extern Event<GetShortProfileInfoRetrievedHandler> ProfileInfoRetrieved;
inline void OnProfileInfoRetrieved(const Ptr<GetProfileInfo_Response>& response) {
  ProfileInfoRetrieved.Raise(response);
}

using ProfileInfoFetchedHandler = Handler<const Ptr<ShortProfileInfo>&>;
extern Event<ProfileInfoFetchedHandler> ProfileInfoFetched;
inline void OnProfileInfoFetched(const Ptr<ShortProfileInfo>& profile) { ProfileInfoFetched.Raise(profile); }

// --- The player's own name and icon
using ChangePlayerBadgeHandler = Handler<const Ptr<PlayerBadgeData>&>;
extern Event<ChangePlayerBadgeHandler> ChangePlayerBadge;
inline void FireChangePlayerBadge(const Ptr<PlayerBadgeData>& badge) { ChangePlayerBadge.Raise(badge); }

using GamerIdChangedHandler = Handler<const Ptr<GamerIdChangeEventParameters>&>;
extern Event<GamerIdChangedHandler> GamerIdChanged;
inline void OnGamerIdChanged(const Ptr<GamerIdChangeEventParameters>& parameters) {
  GamerIdChanged.Raise(parameters);
}

using GamerIdPendingHandler = Handler<>;
extern Event<GamerIdPendingHandler> GamerIdPending;
inline void OnGamerIdPending() { GamerIdPending.Raise(); }

using OpenGamerIdRenameConfirmationHandler = Handler<>;
extern Event<OpenGamerIdRenameConfirmationHandler> OpenGamerIdRenameConfirmation;
inline void OnOpenGamerIdRenameConfirmation() { OpenGamerIdRenameConfirmation.Raise(); }

using PendingGamerIconHandler = Handler<int64_t>;
extern Event<PendingGamerIconHandler> PendingGamerIcon;
inline void OnPendingGamerIcon(int64_t gamerIcon) { PendingGamerIcon.Raise(gamerIcon); }

// --- Leaderboards
using GetLeaderboardScoresByAccountIdsHandler =
    Handler<const Dictionary<int64_t, std::vector<Ptr<OrvexNet::LeaderboardScore>>>&>;
extern Event<GetLeaderboardScoresByAccountIdsHandler> OnGetLeaderboardScoresByAccountIds;
inline void FireOnGetLeaderboardScoresByAccountIds(
    const Dictionary<int64_t, std::vector<Ptr<OrvexNet::LeaderboardScore>>>& scoresByAccount) {
  OnGetLeaderboardScoresByAccountIds.Raise(scoresByAccount);
}

using InspectEntityHandler = Handler<const std::string&, const std::string&>;
extern Event<InspectEntityHandler> InspectEntityEvent;
inline void FireInspectEntity(const std::string& entity, const std::string& rank) {
  InspectEntityEvent.Raise(entity, rank);
}

using LeaderboardClosedHandler = Handler<>;
extern Event<LeaderboardClosedHandler> LeaderboardClosedEvent;
inline void FireLeaderboardClosed() { LeaderboardClosedEvent.Raise(); }

// --- Players whom the player brought to the game
using ReferredFriendSaveLoadedHandler = Handler<>;
extern Event<ReferredFriendSaveLoadedHandler> ReferredFriendSaveLoaded;
inline void FireReferredFriendSaveLoaded() { ReferredFriendSaveLoaded.Raise(); }

using ReferredFriendUpdatedHandler = Handler<const Ptr<AddOrUpdateReferredFriend_Response>&>;
extern Event<ReferredFriendUpdatedHandler> ReferredFriendUpdated;
inline void FireReferredFriendUpdated(const Ptr<AddOrUpdateReferredFriend_Response>& response) {
  ReferredFriendUpdated.Raise(response);
}

using ReferredFriendFlagsUpdatedHandler = Handler<>;
extern Event<ReferredFriendFlagsUpdatedHandler> ReferredFriendFlagsUpdated;
inline void FireReferredFriendFlagsUpdated() { ReferredFriendFlagsUpdated.Raise(); }

using ReferredFriendRewardClaimedHandler = Handler<const Ptr<Parameters>&>;
extern Event<ReferredFriendRewardClaimedHandler> ReferredFriendRewardClaimed;
inline void FireReferredFriendRewardClaimed(const Ptr<Parameters>& parameters) {
  ReferredFriendRewardClaimed.Raise(parameters);
}

using RAFTokenCreatedHandler = Handler<const Ptr<RAFTokenCreated_Response>&>;
extern Event<RAFTokenCreatedHandler> RAFTokenCreated;
inline void FireRAFTokenCreated(const Ptr<RAFTokenCreated_Response>& response) {
  RAFTokenCreated.Raise(response);
}

using RecruitRemovedResultHandler = Handler<>;
extern Event<RecruitRemovedResultHandler> RecruitRemovedResult;
inline void FireRecruitRemovedResult() { RecruitRemovedResult.Raise(); }

using AutoAcceptFriendResultHandler = Handler<>;
extern Event<AutoAcceptFriendResultHandler> AutoAcceptFriendResult;
inline void FireAutoAcceptFriendResult() { AutoAcceptFriendResult.Raise(); }

using ForceCleanedReferredFriendSaveHandler = Handler<>;
extern Event<ForceCleanedReferredFriendSaveHandler> ForceCleanedReferredFriendSave;
inline void FireForceCleanedReferredFriendSave() { ForceCleanedReferredFriendSave.Raise(); }

// --- The tooltip with what can be done about a person
using OpenTooltipActionsHandler = Handler<const Ptr<SocialInfo>&, const Engine::Vector3&, TooltipContext>;
extern Event<OpenTooltipActionsHandler> OpenTooltipActions;
inline void OnOpenTooltipActions(const Ptr<SocialInfo>& person, const Engine::Vector3& position,
                                 TooltipContext context) {
  OpenTooltipActions.Raise(person, position, context);
}

using CloseTooltipActionsHandler = Handler<>;
extern Event<CloseTooltipActionsHandler> CloseTooltipActions;
inline void OnCloseTooltipActions() { CloseTooltipActions.Raise(); }

using CloseTooltipHandler = Handler<>;
extern Event<CloseTooltipHandler> CloseTooltipEvent;
inline void FireCloseTooltipEvent() { CloseTooltipEvent.Raise(); }

using UserSortingPopupChangedHandler = Handler<UserSortingType, SortingDirection, const std::string&>;
extern Event<UserSortingPopupChangedHandler> UserSortingPopupChanged;
inline void FireUserSortingPopupChanged(UserSortingType sortingType, SortingDirection direction,
                                        const std::string& categoryName) {
  UserSortingPopupChanged.Raise(sortingType, direction, categoryName);
}

// --- The social menu
using SocialTabSelectedHandler = Handler<SocialTab>;
extern Event<SocialTabSelectedHandler> SocialTabSelected;
inline void OnSocialTabSelected(SocialTab tab) { SocialTabSelected.Raise(tab); }

using OpenSocialTabHandler = Handler<SocialTab>;
extern Event<OpenSocialTabHandler> OnOpenSocialTab;
inline void FireOpenSocialTab(SocialTab tab) { OnOpenSocialTab.Raise(tab); }

using SocialMenuPopupCloseHandler = Handler<>;
extern Event<SocialMenuPopupCloseHandler> SocialMenuPopupClose;
inline void FireSocialMenuPopupClose() { SocialMenuPopupClose.Raise(); }

using SocialMenuPopupClosedHandler = Handler<SocialTab>;
extern Event<SocialMenuPopupClosedHandler> SocialMenuPopupClosedEvent;
inline void FireSocialMenuPopupClosedEvent(SocialTab tab) { SocialMenuPopupClosedEvent.Raise(tab); }

}  // namespace Zal::EventDelegate
