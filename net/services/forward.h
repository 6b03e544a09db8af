#pragma once

namespace OrvexNet {

class AcceptFriendRequest;
class AcceptGuildInviteRequest;
class AcceptJoinGuildRequest;
class BrowseActiveGuildRequest;
class ChangeGuildRoleRequest;
class ChatMessage;
class DeclineGuildInviteRequest;
class DeleteGuildGiftResponse;
class EditGuildRequest;
class EditGuildSettingRequest;
class GetAccountGuildInfoRequest;
struct GetGuildChangeStateResponse;
class GetGuildJoinShareableLink;
class GetGuildOnlineStorages;
class GetGuildRolesRequest;
class GuildGift;
class GuildGiftDonatorListResponse;
class GuildGiftListResponse;
class ImportFriendsFromFacebookRequest;
class InGameMessage;
class JoinGuildByToken;
class LeaderboardScore;
struct LeaderboardScoresByAccountIdsResponse;
class QuitGuildRequest;
class RefuseJoinGuildRequest;
class RemoveFriendRequest;
class RemoveGuildMemberRequest;
class ReportGuildRequest;
class SendFriendRequestByAccountId;
class SendFriendRequestByGamerId;
class SendFriendRequestByToken;
class SendGuildInviteRequest;
class TrackGuildGiftDonationResponse;
class TransferGuildMastershipRequest;

}  // namespace OrvexNet
