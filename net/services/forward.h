#pragma once

namespace OrvexNet {

class AcceptFriendRequest;
class AcceptGuildInviteRequest;
class AcceptJoinGuildRequest;
class BrowseActiveGuildRequest;
class ChangeGuildRoleRequest;
class ChatMessage;
class CreateGuildGiftResponse;
class CreateGuildRequest;
class DeclineGuildInviteRequest;
class DeleteGuildGiftResponse;
class DeleteGuildRequest;
class EditGuildRequest;
class EditGuildSettingRequest;
class GetAccountGuildInfoRequest;
class GetGuildChangeStateResponse;
class GetGuildJoinShareableLink;
class GetGuildOnlineStorages;
class GetGuildProfileRequest;
class GetGuildRolesRequest;
class GlobalMatchmaking;
class GuildGift;
class GuildGiftDonatorListResponse;
class GuildGiftListResponse;
class GuildShortProfileResponse;
class ImportFriendsFromFacebookRequest;
class InGameMessage;
class JoinGuildByToken;
class JoinGuildRequest;
class LeaderboardScore;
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
