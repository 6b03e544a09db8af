#pragma once

namespace OrvexNet {

class AcceptFriendRequest;
class AcceptGuildInviteRequest;
class AcceptJoinGuildRequest;
class BrowseActiveGuildRequest;
class ChangeGuildRoleRequest;
class ChatMessage;
class CreateGuildRequest;
class DeclineGuildInviteRequest;
class DeleteGuildGiftResponse;
class DeleteGuildRequest;
class EditGuildRequest;
class EditGuildSettingRequest;
class GetAccountGuildInfoRequest;
struct GetGuildChangeStateResponse;
class GetGuildJoinShareableLink;
class GetGuildOnlineStorages;
class GetGuildProfileRequest;
class GetGuildRolesRequest;
class GuildGift;
class GuildGiftDonatorListResponse;
class GuildGiftListResponse;
struct GuildShortProfileResponse;
class ImportFriendsFromFacebookRequest;
class InGameMessage;
class JoinGuildByToken;
class JoinGuildRequest;
class LeaderboardScore;
struct LeaderboardScoresByAccountIdsResponse;
class QuitGuildRequest;
class QuitJoinGuildRequest;
class RefuseJoinGuildRequest;
class RemoveFriendRequest;
class RemoveGuildMemberRequest;
class ReportGuildRequest;
class SendFriendRequestByAccountId;
class SendFriendRequestByGamerId;
class SendFriendRequestByToken;
class SendGuildInviteByGamerId;
class SendGuildInviteRequest;
class TrackGuildGiftDonationResponse;
class TransferGuildMastershipRequest;

}  // namespace OrvexNet
