// Alliances: the player's own, its members and its missions.
#pragma once
#include "core/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "net/services/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

enum class GuildStatus : int32_t { Created, Edited, Joined, Quit, KickedOut, Deleted, LeadershipChange };
enum class GuildInformation : int32_t { Member, SentRequest, JoinRequest, Invitation, All };

// --- The player's alliance in general
// Most screens need no more than these two.
using GuildStatusChangedHandler = Handler<GuildStatus>;
extern Event<GuildStatusChangedHandler> GuildStatusChanged;
inline void OnGuildStatusChanged(GuildStatus status) { GuildStatusChanged.Raise(status); }

using GuildInformationChangedHandler = Handler<GuildInformation>;
extern Event<GuildInformationChangedHandler> GuildInformationChanged;
inline void OnGuildInformationChanged(GuildInformation info) { GuildInformationChanged.Raise(info); }

// --- Everything a player does in or to an alliance, for analytics
using GuildActionHandler = Handler<const Ptr<GuildActionParameters>&>;
extern Event<GuildActionHandler> GuildAction;
inline void OnGuildAction(const Ptr<GuildActionParameters>& parameters) { GuildAction.Raise(parameters); }

// --- Answers of the web services: an alliance is made, changed and deleted
using GuildCreationHandler =
    Handler<const Ptr<OrvexNet::CreateGuildRequest>&, const Ptr<OrvexNet::GetGuildChangeStateResponse>&>;
extern Event<GuildCreationHandler> GuildCreation;
inline void OnGuildCreation(const Ptr<OrvexNet::CreateGuildRequest>& request,
                            const Ptr<OrvexNet::GetGuildChangeStateResponse>& changeState) {
  GuildCreation.Raise(request, changeState);
}

using GuildEditHandler =
    Handler<const Ptr<OrvexNet::EditGuildRequest>&, const Ptr<OrvexNet::GetGuildChangeStateResponse>&>;
extern Event<GuildEditHandler> GuildEdit;
inline void OnGuildEdit(const Ptr<OrvexNet::EditGuildRequest>& request,
                        const Ptr<OrvexNet::GetGuildChangeStateResponse>& changeState) {
  GuildEdit.Raise(request, changeState);
}

using GuildSettingEditHandler = Handler<const Ptr<OrvexNet::EditGuildSettingRequest>&>;
extern Event<GuildSettingEditHandler> EditGuildSetting;
inline void OnEditGuildSetting(const Ptr<OrvexNet::EditGuildSettingRequest>& request) {
  EditGuildSetting.Raise(request);
}

using DeleteGuildHandler = Handler<const Ptr<OrvexNet::DeleteGuildRequest>&>;
extern Event<DeleteGuildHandler> DeleteGuild;
inline void OnDeleteGuild(const Ptr<OrvexNet::DeleteGuildRequest>& request) { DeleteGuild.Raise(request); }

using ReportGuildHandler = Handler<const Ptr<OrvexNet::ReportGuildRequest>&>;
extern Event<ReportGuildHandler> ReportGuild;
inline void OnReportGuild(const Ptr<OrvexNet::ReportGuildRequest>& request) { ReportGuild.Raise(request); }

using RenameGuildOnBootHandler = Handler<>;
extern Event<RenameGuildOnBootHandler> OnRenameGuildOnBoot;
inline void FireOnRenameGuildOnBoot() { OnRenameGuildOnBoot.Raise(); }

// --- Looking at alliances
using AccountGuildInfoHandler = Handler<const Ptr<OrvexNet::GetAccountGuildInfoRequest>&>;
extern Event<AccountGuildInfoHandler> AccountGuildInfo;
inline void FireAccountGuildInfo(const Ptr<OrvexNet::GetAccountGuildInfoRequest>& request) {
  AccountGuildInfo.Raise(request);
}

using SuggestedSortableGuildsHandler =
    Handler<const Ptr<OrvexNet::BrowseActiveGuildRequest>&, const Ptr<OrvexNet::GetGuildOnlineStorages>&>;
extern Event<SuggestedSortableGuildsHandler> SuggestedSortableGuilds;
inline void OnSuggestedSortableGuilds(const Ptr<OrvexNet::BrowseActiveGuildRequest>& request,
                                      const Ptr<OrvexNet::GetGuildOnlineStorages>& storageRequest) {
  SuggestedSortableGuilds.Raise(request, storageRequest);
}

using GuildProfileHandler = Handler<const Ptr<OrvexNet::GetGuildProfileRequest>&>;
extern Event<GuildProfileHandler> GuildProfile;
inline void OnGuildProfile(const Ptr<OrvexNet::GetGuildProfileRequest>& request) {
  GuildProfile.Raise(request);
}

using GuildShortProfileHandler = Handler<const Ptr<OrvexNet::GuildShortProfileResponse>&>;
extern Event<GuildShortProfileHandler> GuildShortProfile;
inline void OnGuildShortProfile(const Ptr<OrvexNet::GuildShortProfileResponse>& response) {
  GuildShortProfile.Raise(response);
}

using GetGuildRolesHandler = Handler<const Ptr<OrvexNet::GetGuildRolesRequest>&>;
extern Event<GetGuildRolesHandler> GetGuildRoles;
inline void OnGetGuildRoles(const Ptr<OrvexNet::GetGuildRolesRequest>& request) {
  GetGuildRoles.Raise(request);
}

// --- Joining and leaving one
using GuildJoinRequestHandler = Handler<const Ptr<OrvexNet::JoinGuildRequest>&>;
extern Event<GuildJoinRequestHandler> GuildJoinRequest;
inline void OnGuildJoinRequest(const Ptr<OrvexNet::JoinGuildRequest>& request) {
  GuildJoinRequest.Raise(request);
}

using GuildJoinHandler = Handler<const Ptr<OrvexNet::QuitJoinGuildRequest>&>;
extern Event<GuildJoinHandler> JoinGuildRequest;
inline void OnGuildJoin(const Ptr<OrvexNet::QuitJoinGuildRequest>& request) {
  JoinGuildRequest.Raise(request);
}

using GuildJoinRequestByTokenHandler = Handler<const Ptr<OrvexNet::JoinGuildByToken>&>;
extern Event<GuildJoinRequestByTokenHandler> GuildJoinRequestByToken;
inline void OnGuildJoinRequestByToken(const Ptr<OrvexNet::JoinGuildByToken>& request) {
  GuildJoinRequestByToken.Raise(request);
}

using AcceptGuildInviteHandler = Handler<const Ptr<OrvexNet::AcceptGuildInviteRequest>&>;
extern Event<AcceptGuildInviteHandler> AcceptGuildInvite;
inline void OnAcceptGuildInvite(const Ptr<OrvexNet::AcceptGuildInviteRequest>& request) {
  AcceptGuildInvite.Raise(request);
}

using RefuseGuildInviteHandler = Handler<const Ptr<OrvexNet::DeclineGuildInviteRequest>&>;
extern Event<RefuseGuildInviteHandler> RefuseGuildInvite;
inline void OnRefuseGuildInvite(const Ptr<OrvexNet::DeclineGuildInviteRequest>& request) {
  RefuseGuildInvite.Raise(request);
}

using LeaveGuildAskedHandler = Handler<>;
extern Event<LeaveGuildAskedHandler> LeaveGuildAsked;
inline void OnLeaveGuildAsked() { LeaveGuildAsked.Raise(); }

using QuitGuildRequestHandler = Handler<const Ptr<OrvexNet::QuitGuildRequest>&>;
extern Event<QuitGuildRequestHandler> QuitGuild;
inline void FireQuitGuild(const Ptr<OrvexNet::QuitGuildRequest>& request) { QuitGuild.Raise(request); }

// --- Its members
using AcceptGuildJoinRequestHandler = Handler<const Ptr<OrvexNet::AcceptJoinGuildRequest>&>;
extern Event<AcceptGuildJoinRequestHandler> AcceptGuildJoinRequest;
inline void OnAcceptGuildJoinRequest(const Ptr<OrvexNet::AcceptJoinGuildRequest>& request) {
  AcceptGuildJoinRequest.Raise(request);
}

using RefuseGuildJoinRequestHandler = Handler<const Ptr<OrvexNet::RefuseJoinGuildRequest>&>;
extern Event<RefuseGuildJoinRequestHandler> RefuseGuildJoinRequest;
inline void OnRefuseGuildJoinRequest(const Ptr<OrvexNet::RefuseJoinGuildRequest>& request) {
  RefuseGuildJoinRequest.Raise(request);
}

using SendGuildInviteHandler = Handler<const Ptr<OrvexNet::SendGuildInviteRequest>&>;
extern Event<SendGuildInviteHandler> SendGuildInvite;
inline void OnSendGuildInvite(const Ptr<OrvexNet::SendGuildInviteRequest>& request) {
  SendGuildInvite.Raise(request);
}

using SendGuildInviteByGamerIdHandler = Handler<const Ptr<OrvexNet::SendGuildInviteByGamerId>&>;
extern Event<SendGuildInviteByGamerIdHandler> SendGuildInviteByGamerId;
inline void OnSendGuildInviteByGamerId(const Ptr<OrvexNet::SendGuildInviteByGamerId>& request) {
  SendGuildInviteByGamerId.Raise(request);
}

using GuildJoinShareableLinkHandler = Handler<const Ptr<OrvexNet::GetGuildJoinShareableLink>&>;
extern Event<GuildJoinShareableLinkHandler> GuildJoinShareableLink;
inline void OnGuildJoinShareableLink(const Ptr<OrvexNet::GetGuildJoinShareableLink>& request) {
  GuildJoinShareableLink.Raise(request);
}

using PromoteMemberHandler = Handler<const Ptr<OrvexNet::ChangeGuildRoleRequest>&>;
extern Event<PromoteMemberHandler> PromoteMember;
inline void OnPromoteMember(const Ptr<OrvexNet::ChangeGuildRoleRequest>& request) {
  PromoteMember.Raise(request);
}

using DemoteMemberHandler = Handler<const Ptr<OrvexNet::ChangeGuildRoleRequest>&>;
extern Event<DemoteMemberHandler> DemoteMember;
inline void OnDemoteMember(const Ptr<OrvexNet::ChangeGuildRoleRequest>& request) {
  DemoteMember.Raise(request);
}

using TransferLeadershipHandler = Handler<const Ptr<OrvexNet::TransferGuildMastershipRequest>&>;
extern Event<TransferLeadershipHandler> TransferLeadership;
inline void OnTransferLeadership(const Ptr<OrvexNet::TransferGuildMastershipRequest>& request) {
  TransferLeadership.Raise(request);
}

using KickGuildMemberHandler = Handler<const Ptr<OrvexNet::RemoveGuildMemberRequest>&>;
extern Event<KickGuildMemberHandler> KickGuildMember;
inline void OnKickGuildMember(const Ptr<OrvexNet::RemoveGuildMemberRequest>& request) {
  KickGuildMember.Raise(request);
}

using MemberListCreateHandler = Handler<>;
extern Event<MemberListCreateHandler> MemberListCreated;
inline void OnMemberListCreation() { MemberListCreated.Raise(); }

// --- Its hub
using GuildModuleChangedHandler = Handler<bool>;
extern Event<GuildModuleChangedHandler> GuildModuleChangedEvent;
inline void FireGuildModuleChangedEvent(bool hasModuleActive) {
  GuildModuleChangedEvent.Raise(hasModuleActive);
}

using GuildMissionToolTipShownHandler = Handler<>;
extern Event<GuildMissionToolTipShownHandler> GuildMissionToolTipShownEvent;
inline void FireGuildMissionToolTipShownEvent() { GuildMissionToolTipShownEvent.Raise(); }

using OpenPopupTierInfoHandler = Handler<const Ptr<TierTrack>&, const Ptr<Tier>&>;
extern Event<OpenPopupTierInfoHandler> OpenPopupTierInfo;
inline void FireOpenPopupTierInfo(const Ptr<TierTrack>& tierTrack, const Ptr<Tier>& tier) {
  OpenPopupTierInfo.Raise(tierTrack, tier);
}

using ClosePopupTierInfoHandler = Handler<>;
extern Event<ClosePopupTierInfoHandler> ClosePopupTierInfo;
inline void FireClosePopupTierInfo() { ClosePopupTierInfo.Raise(); }

// --- Its missions, as the server tells them
using UpdateGuildMissionsHandler =
    Handler<const Ptr<GuildMissionProgress>&,
            const Dictionary<std::string, Ptr<GuildMissionTierTrackProgress>>&, int64_t>;
extern Event<UpdateGuildMissionsHandler> UpdateGuildMissionsEvent;
inline void FireUpdateGuildMissions(
    const Ptr<GuildMissionProgress>& guildMission,
    const Dictionary<std::string, Ptr<GuildMissionTierTrackProgress>>& tierTracks,
    int64_t nextGenerationTime) {
  UpdateGuildMissionsEvent.Raise(guildMission, tierTracks, nextGenerationTime);
}

using GuildMissionClaimedHandler = Handler<const Ptr<Parameters>&>;
extern Event<GuildMissionClaimedHandler> GuildMissionClaimedEvent;
inline void FireGuildMissionClaimed(const Ptr<Parameters>& rewardParameters) {
  GuildMissionClaimedEvent.Raise(rewardParameters);
}

using GuildMissionTierClaimedHandler = Handler<const Ptr<Parameters>&>;
extern Event<GuildMissionTierClaimedHandler> GuildMissionTierClaimedEvent;
inline void FireGuildMissionTierClaimed(const Ptr<Parameters>& rewardParameters) {
  GuildMissionTierClaimedEvent.Raise(rewardParameters);
}

using GuildMissionTierUpgradedHandler = Handler<const Ptr<Parameters>&>;
extern Event<GuildMissionTierUpgradedHandler> GuildMissionTierUpgradedEvent;
inline void FireGuildMissionTierUpgraded(const Ptr<Parameters>& rewardParameters) {
  GuildMissionTierUpgradedEvent.Raise(rewardParameters);
}

// --- The rewards of missions, of tiers and of higher tiers: ready, being collected, done
using GuildMissionListUpdatedHandler = Handler<>;
extern Event<GuildMissionListUpdatedHandler> GuildMissionListUpdatedEvent;
inline void FireGuildMissionListUpdated() { GuildMissionListUpdatedEvent.Raise(); }

using GuildMissionRewardReadyToCollectHandler = Handler<bool>;
extern Event<GuildMissionRewardReadyToCollectHandler> GuildMissionRewardReadyToCollectEvent;
inline void FireGuildMissionRewardReadyToCollect(bool success) {
  GuildMissionRewardReadyToCollectEvent.Raise(success);
}

using GuildMissionRewardStartToCollectHandler = Handler<>;
extern Event<GuildMissionRewardStartToCollectHandler> GuildMissionRewardStartToCollectEvent;
inline void FireGuildMissionRewardStartToCollect() { GuildMissionRewardStartToCollectEvent.Raise(); }

using GuildMissionRewardDoneToCollectHandler = Handler<>;
extern Event<GuildMissionRewardDoneToCollectHandler> GuildMissionRewardDoneToCollectEvent;
inline void FireGuildMissionRewardDoneToCollect() { GuildMissionRewardDoneToCollectEvent.Raise(); }

using GuildMissionTierRewardReadyToCollectHandler = Handler<bool>;
extern Event<GuildMissionTierRewardReadyToCollectHandler> GuildMissionTierRewardReadyToCollectEvent;
inline void FireGuildMissionTierRewardReadyToCollect(bool success) {
  GuildMissionTierRewardReadyToCollectEvent.Raise(success);
}

using GuildMissionTierRewardStartToCollectHandler = Handler<>;
extern Event<GuildMissionTierRewardStartToCollectHandler> GuildMissionTierRewardStartToCollectEvent;
inline void FireGuildMissionTierRewardStartToCollect() { GuildMissionTierRewardStartToCollectEvent.Raise(); }

using GuildMissionTIerRewardDoneToCollectHandler = Handler<>;
extern Event<GuildMissionTIerRewardDoneToCollectHandler> GuildMissionTierRewardDoneToCollectEvent;
inline void FireGuildMissionTierRewardDoneToCollect() { GuildMissionTierRewardDoneToCollectEvent.Raise(); }

using GuildMissionTierUpgradeReadyToCollectHandler = Handler<bool>;
extern Event<GuildMissionTierUpgradeReadyToCollectHandler> GuildMissionTierUpgradeReadyToCollectEvent;
inline void FireGuildMissionTierUpgradeReadyToCollect(bool success) {
  GuildMissionTierUpgradeReadyToCollectEvent.Raise(success);
}

using GuildMissionTierUpgradeStartToCollectHandler = Handler<>;
extern Event<GuildMissionTierUpgradeStartToCollectHandler> GuildMissionTierUpgradeStartToCollectEvent;
inline void FireGuildMissionTierUpgradeStartToCollect() {
  GuildMissionTierUpgradeStartToCollectEvent.Raise();
}

using GuildMissionTierUpgradeDoneToCollectHandler = Handler<>;
extern Event<GuildMissionTierUpgradeDoneToCollectHandler> GuildMissionTierUpgradeDoneToCollectEvent;
inline void FireGuildMissionTierUpgradeDoneToCollect() { GuildMissionTierUpgradeDoneToCollectEvent.Raise(); }

}  // namespace Zal::EventDelegate
