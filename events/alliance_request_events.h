// The web services have answered what the game has asked of them about alliances, or haven't (net/webservices/outcome_events.h).
#pragma once
#include "events/event.h"
#include "net/services/forward.h"

namespace Zal::EventDelegate {

// --- What is known of alliances
// Of the player's own one. What it changes is known by then.
using AccountGuildInfoHandler = Handler<const Ptr<OrvexNet::GetAccountGuildInfoRequest>&>;
inline constinit Event<AccountGuildInfoHandler> AccountGuildInfo;
inline void FireAccountGuildInfo(const Ptr<OrvexNet::GetAccountGuildInfoRequest>& request) {
  AccountGuildInfo.Raise(request);
}

using GuildProfileHandler = Handler<const Ptr<OrvexNet::GetGuildProfileRequest>&>;
inline constinit Event<GuildProfileHandler> GuildProfile;
inline void OnGuildProfile(const Ptr<OrvexNet::GetGuildProfileRequest>& request) {
  GuildProfile.Raise(request);
}

// Of the alliances of several players, at most so many at once as the service takes.
using GuildShortProfileHandler = Handler<const Ptr<OrvexNet::GuildShortProfileResponse>&>;
inline constinit Event<GuildShortProfileHandler> GuildShortProfile;
inline void OnGuildShortProfile(const Ptr<OrvexNet::GuildShortProfileResponse>& response) {
  GuildShortProfile.Raise(response);
}

using GetGuildRolesHandler = Handler<const Ptr<OrvexNet::GetGuildRolesRequest>&>;
inline constinit Event<GetGuildRolesHandler> GetGuildRoles;
inline void OnGetGuildRoles(const Ptr<OrvexNet::GetGuildRolesRequest>& request) {
  GetGuildRoles.Raise(request);
}

// With what they are sorted by.
using SuggestedSortableGuildsHandler =
    Handler<const Ptr<OrvexNet::BrowseActiveGuildRequest>&, const Ptr<OrvexNet::GetGuildOnlineStorages>&>;
inline constinit Event<SuggestedSortableGuildsHandler> SuggestedSortableGuilds;
inline void OnSuggestedSortableGuilds(const Ptr<OrvexNet::BrowseActiveGuildRequest>& guilds,
                                      const Ptr<OrvexNet::GetGuildOnlineStorages>& storages) {
  SuggestedSortableGuilds.Raise(guilds, storages);
}

// --- Coming and going
// Into an open one at once, and into others by a request.
using GuildJoinHandler = Handler<const Ptr<OrvexNet::QuitJoinGuildRequest>&>;
inline constinit Event<GuildJoinHandler> JoinGuildRequest;
inline void OnGuildJoin(const Ptr<OrvexNet::QuitJoinGuildRequest>& request) {
  JoinGuildRequest.Raise(request);
}

using GuildJoinRequestHandler = Handler<const Ptr<OrvexNet::JoinGuildRequest>&>;
inline constinit Event<GuildJoinRequestHandler> GuildJoinRequest;
inline void OnGuildJoinRequest(const Ptr<OrvexNet::JoinGuildRequest>& request) {
  GuildJoinRequest.Raise(request);
}

using GuildJoinRequestByTokenHandler = Handler<const Ptr<OrvexNet::JoinGuildByToken>&>;
inline constinit Event<GuildJoinRequestByTokenHandler> GuildJoinRequestByToken;
inline void OnGuildJoinRequestByToken(const Ptr<OrvexNet::JoinGuildByToken>& request) {
  GuildJoinRequestByToken.Raise(request);
}

using AcceptGuildInviteHandler = Handler<const Ptr<OrvexNet::AcceptGuildInviteRequest>&>;
inline constinit Event<AcceptGuildInviteHandler> AcceptGuildInvite;
inline void OnAcceptGuildInvite(const Ptr<OrvexNet::AcceptGuildInviteRequest>& request) {
  AcceptGuildInvite.Raise(request);
}

using RefuseGuildInviteHandler = Handler<const Ptr<OrvexNet::DeclineGuildInviteRequest>&>;
inline constinit Event<RefuseGuildInviteHandler> RefuseGuildInvite;
inline void OnRefuseGuildInvite(const Ptr<OrvexNet::DeclineGuildInviteRequest>& request) {
  RefuseGuildInvite.Raise(request);
}

using QuitGuildRequestHandler = Handler<const Ptr<OrvexNet::QuitGuildRequest>&>;
inline constinit Event<QuitGuildRequestHandler> QuitGuild;
inline void FireQuitGuild(const Ptr<OrvexNet::QuitGuildRequest>& request) { QuitGuild.Raise(request); }

// --- What members do
using SendGuildInviteHandler = Handler<const Ptr<OrvexNet::SendGuildInviteRequest>&>;
inline constinit Event<SendGuildInviteHandler> SendGuildInvite;
inline void OnSendGuildInvite(const Ptr<OrvexNet::SendGuildInviteRequest>& request) {
  SendGuildInvite.Raise(request);
}

using SendGuildInviteByGamerIdHandler = Handler<const Ptr<OrvexNet::SendGuildInviteByGamerId>&>;
inline constinit Event<SendGuildInviteByGamerIdHandler> SendGuildInviteByGamerId;
inline void OnSendGuildInviteByGamerId(const Ptr<OrvexNet::SendGuildInviteByGamerId>& request) {
  SendGuildInviteByGamerId.Raise(request);
}

using GuildJoinShareableLinkHandler = Handler<const Ptr<OrvexNet::GetGuildJoinShareableLink>&>;
inline constinit Event<GuildJoinShareableLinkHandler> GuildJoinShareableLink;
inline void OnGuildJoinShareableLink(const Ptr<OrvexNet::GetGuildJoinShareableLink>& request) {
  GuildJoinShareableLink.Raise(request);
}

using AcceptGuildJoinRequestHandler = Handler<const Ptr<OrvexNet::AcceptJoinGuildRequest>&>;
inline constinit Event<AcceptGuildJoinRequestHandler> AcceptGuildJoinRequest;
inline void OnAcceptGuildJoinRequest(const Ptr<OrvexNet::AcceptJoinGuildRequest>& request) {
  AcceptGuildJoinRequest.Raise(request);
}

using RefuseGuildJoinRequestHandler = Handler<const Ptr<OrvexNet::RefuseJoinGuildRequest>&>;
inline constinit Event<RefuseGuildJoinRequestHandler> RefuseGuildJoinRequest;
inline void OnRefuseGuildJoinRequest(const Ptr<OrvexNet::RefuseJoinGuildRequest>& request) {
  RefuseGuildJoinRequest.Raise(request);
}

using KickGuildMemberHandler = Handler<const Ptr<OrvexNet::RemoveGuildMemberRequest>&>;
inline constinit Event<KickGuildMemberHandler> KickGuildMember;
inline void OnKickGuildMember(const Ptr<OrvexNet::RemoveGuildMemberRequest>& request) {
  KickGuildMember.Raise(request);
}

using PromoteMemberHandler = Handler<const Ptr<OrvexNet::ChangeGuildRoleRequest>&>;
inline constinit Event<PromoteMemberHandler> PromoteMember;
inline void OnPromoteMember(const Ptr<OrvexNet::ChangeGuildRoleRequest>& request) {
  PromoteMember.Raise(request);
}

using DemoteMemberHandler = Handler<const Ptr<OrvexNet::ChangeGuildRoleRequest>&>;
inline constinit Event<DemoteMemberHandler> DemoteMember;
inline void OnDemoteMember(const Ptr<OrvexNet::ChangeGuildRoleRequest>& request) {
  DemoteMember.Raise(request);
}

using TransferLeadershipHandler = Handler<const Ptr<OrvexNet::TransferGuildMastershipRequest>&>;
inline constinit Event<TransferLeadershipHandler> TransferLeadership;
inline void OnTransferLeadership(const Ptr<OrvexNet::TransferGuildMastershipRequest>& request) {
  TransferLeadership.Raise(request);
}

// --- What the leader does, and what others report
// With what has become of its name and description, as far as it is known.
using GuildCreationHandler =
    Handler<const Ptr<OrvexNet::CreateGuildRequest>&, const Ptr<OrvexNet::GetGuildChangeStateResponse>&>;
inline constinit Event<GuildCreationHandler> GuildCreation;
inline void OnGuildCreation(const Ptr<OrvexNet::CreateGuildRequest>& request,
                            const Ptr<OrvexNet::GetGuildChangeStateResponse>& changeState) {
  GuildCreation.Raise(request, changeState);
}

// The same, when he changes anything of it.
using GuildEditHandler =
    Handler<const Ptr<OrvexNet::EditGuildRequest>&, const Ptr<OrvexNet::GetGuildChangeStateResponse>&>;
inline constinit Event<GuildEditHandler> GuildEdit;
inline void OnGuildEdit(const Ptr<OrvexNet::EditGuildRequest>& request,
                        const Ptr<OrvexNet::GetGuildChangeStateResponse>& changeState) {
  GuildEdit.Raise(request, changeState);
}

using DeleteGuildHandler = Handler<const Ptr<OrvexNet::DeleteGuildRequest>&>;
inline constinit Event<DeleteGuildHandler> DeleteGuild;
inline void OnDeleteGuild(const Ptr<OrvexNet::DeleteGuildRequest>& request) { DeleteGuild.Raise(request); }

using GuildSettingEditHandler = Handler<const Ptr<OrvexNet::EditGuildSettingRequest>&>;
inline constinit Event<GuildSettingEditHandler> EditGuildSetting;
inline void OnEditGuildSetting(const Ptr<OrvexNet::EditGuildSettingRequest>& request) {
  EditGuildSetting.Raise(request);
}

using ReportGuildHandler = Handler<const Ptr<OrvexNet::ReportGuildRequest>&>;
inline constinit Event<ReportGuildHandler> ReportGuild;
inline void OnReportGuild(const Ptr<OrvexNet::ReportGuildRequest>& request) { ReportGuild.Raise(request); }

}  // namespace Zal::EventDelegate
