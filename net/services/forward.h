#pragma once

namespace OrvexNet {

class AcceptFriendRequest;
class ChatMessage;
class DeleteGuildGiftResponse;
class GuildGift;
class GuildGiftDonatorListResponse;
class GuildGiftListResponse;
class ImportFriendsFromFacebookRequest;
class InGameMessage;
class LeaderboardScore;
struct LeaderboardScoresByAccountIdsResponse;
class RemoveFriendRequest;
class SendFriendRequestByAccountId;
class SendFriendRequestByGamerId;
class SendFriendRequestByToken;

}  // namespace OrvexNet
