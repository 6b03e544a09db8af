// What client and game server say to one another about a raid's lobby:
//
//   LobbyCreateOrJoin   makes a lobby, joins one, or refuses an invitation. Its answer only tells whether that is on its
//                       way: the lobby itself is pushed
//   LobbyStorage        pushed: what has happened, as a LobbyActionResult, with the lobby
//   LobbyLoopUpdate     asks for the lobby as it is now, every few seconds
//
// Whoever sends them in the game asks LobbyManager (features/raids/lobby/).
#pragma once
#include "commands/framework/messages.h"
#include "commands/raids/lobby_data.h"

namespace Zal {

// The arguments of the commands, by their short names.
struct LobbyInputCommandParameters {
  static constexpr const char* CALLBACK = "cb";  // std::function<void(bool)>, or with the LobbyData before it
  static constexpr const char* RAID_DATA_ID = "rdid";

  static constexpr const char* LOBBY_LOOP_UUID = "lu";
  static constexpr const char* LOBBY_DATA = "lblps";      // Ptr<LobbyData>
  static constexpr const char* LOBBY_PLAYERS = "lbplrs";  // GamerInfos
  static constexpr const char* LOBBY_LAT = "lblt";        // std::string, like all that don't say otherwise
  static constexpr const char* LOBBY_LNG = "lbln";
  static constexpr const char* LOBBY_CREATURE_ID = "lbcid";                    // a species' GUID
  static constexpr const char* LOBBY_IS_MATCHMAKING = "lbimm";                 // bool
  static constexpr const char* IS_BYPASS_CHECK = "ibc";                        // bool: whatever day it is
  static constexpr const char* LOBBY_IS_IN_RIGHT_DAY_FOR_RAIDDATA = "irdfrd";  // bool
  static constexpr const char* LOBBY_ACCOUNT_TO_QUIT_OR_KICK = "lbatq";        // int64_t

  // --- Invitations
  static constexpr const char* LOBBY_INVITE_EXPIRATION_TIME = "lbiet";  // int64_t, milliseconds since 1970
  static constexpr const char* LOBBY_ACCOUNTS_TO_INVITE = "lbati";      // std::vector<LobbyAccountToInvite>
  static constexpr const char* LOBBY_GUILD_TO_INVITE = "lbgti";         // int64_t
  static constexpr const char* LOBBY_INVITER_ACCOUNT_ID = "lbiac";      // int64_t
  static constexpr const char* LOBBY_INVITE_NOTIF_TITLE = "lbivt";
  static constexpr const char* LOBBY_INVITE_NOTIF_BODY = "lbivb";
  static constexpr const char* LOBBY_REJECT_INVITE_REASON = "lbirr";
  static constexpr const char* RAID_INVITE_MUTE_PLAYERS = "mplist";    // std::vector<int64_t>
  static constexpr const char* RAID_INVITE_UNMUTE_PLAYER = "unmutep";  // int64_t

  // --- Messages
  static constexpr const char* LOBBY_MESSAGE_LOC_ID = "lbmsc";
  static constexpr const char* LOBBY_MESSAGE_DESTINATION = "lbmsd";  // LobbyData::MessageDestination
  static constexpr const char* LOBBY_MESSAGE_SENDER_ID = "lbmssi";   // int64_t
  static constexpr const char* LOBBY_MESSAGE_SENDER_GAMER_ID = "lbmssgi";
  static constexpr const char* LOBBY_MESSAGE_SENDER_ICON_ID = "lbmssii";    // int64_t
  static constexpr const char* LOBBY_MESSAGE_PLAYER_TAGGED_ID = "lbmspti";  // int64_t
  static constexpr const char* LOBBY_MESSAGE_PLAYER_TAGGED_GAMER_ID = "lbmsptgi";

  // --- What LobbyCreateOrJoin is to do
  static constexpr const char* ACTION_KEY = "sack";
  static constexpr const char* LOBBY_ACTION_CREATE = "lbap";
  static constexpr const char* LOBBY_ACTION_ACCEPTING_INVITATION = "lbai";
  static constexpr const char* LOBBY_ACTION_REJECT_INVITATION = "lbri";
  static constexpr const char* LOBBY_ACTION_JOIN_WITH_UUID = "lbvgt";
};
struct ToggleNotificationCommandParameters {
  static constexpr const char* NOTIFICATION_DISABLED = "notdis";  // bool
};

// What the server says about a lobby, as an answer or unasked.
struct LobbyActionResult {
  static constexpr const char* PlayerAddedToLoop = "pal";
  static constexpr const char* PlayerRemovedFromLoop = "prl";
  static constexpr const char* Unknown = "u";
  static constexpr const char* ValidAction = "lbva";
  static constexpr const char* InputInvalid = "i";
  static constexpr const char* LobbyCreationOrJoinInProgress = "lcp";
  static constexpr const char* LobbyCreationPerformGtss = "lcgtss";  // the lobby is on another server
  static constexpr const char* OtherLobbyInProgress = "olip";
  static constexpr const char* FailedToCreateLoop = "fcr";
  static constexpr const char* FailedToAddAccount = "fac";
  static constexpr const char* LobbyAlreadyExists = "lbaex";
  static constexpr const char* LobbyNotExists = "lbnex";
  static constexpr const char* LobbyISFull = "lbisf";
  static constexpr const char* LobbyIsMatchmaking = "lbismm";
  static constexpr const char* NoPublicLobbyAvailable = "lbpna";
  static constexpr const char* FailedToAddCreature = "facr";
  static constexpr const char* FailedToAddCreatureRaidStarting = "facrrs";
  static constexpr const char* SuccessToAddCreature = "sacr";
  static constexpr const char* InvalidRetyrParam = "irp";
  static constexpr const char* maxRetryReached = "mrr";
  static constexpr const char* FailGetStorage = "fgs";
  static constexpr const char* PlayerLoopRecover = "plrc";  // he still is in this one
  static constexpr const char* LobbyPlayerKicked = "lbpki";
  static constexpr const char* LobbyRaidStarted = "lbrst";
  static constexpr const char* FailedLaunchRaidPlayersNotReady = "flrpnr";
  static constexpr const char* WrongDayForRaid = "wdfr";
  static constexpr const char* FailedQuitOrQuick = "fq";
  static constexpr const char* LobbyMatchmakingStateChanged = "lmmsc";

  // What the player is told; empty for a result that needs no words.
  static std::string ResultToLocId(const std::string& result);
};

// --- Into the lobby, and out of it

// An operation on a lobby, which the server does once.
template <class Response>
class LobbyRequest : public SfcRequestFor<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("o", OperationUID);
    fields("lu", LobbyLoopUuid, Optional{});
    SfcRequestFor<Response>::Describe(fields);
  }
  int64_t OperationUID = 0;
  std::string LobbyLoopUuid;
};

class LobbyCreateOrJoin_Response : public Command_Response_Results {};
class LobbyCreateOrJoin_Request : public LobbyRequest<LobbyCreateOrJoin_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string Action;
  std::string RaidDataId;
  // The players, with their names and badges in the same order. The one who asks comes first.
  std::vector<int64_t> Players;
  std::vector<std::string> GamerIdNames;
  std::vector<int64_t> GamerIdIcons;
  std::string Lat, Lng;  // of the lobby
  std::string PlayerLat, PlayerLng;
  std::string LobbyCreatureID;
  int64_t LobbyInviterAccountId = 0;
  std::string LobbyRejectReason;
  bool IsMatchmaking = false;
  bool IsBypassCheck = false;
};

class LobbyStorageReceived_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::LobbyData> LobbyData;
};

class LobbyLoopUpdate_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::LobbyData> LobbyData;
};
class LobbyLoopUpdate_Request : public LobbyRequest<LobbyLoopUpdate_Response> {};

class LobbyLoopQuitOrKick_Response : public Command_Response_Results {};
class LobbyLoopQuitOrKick_Request : public LobbyRequest<LobbyLoopQuitOrKick_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountToQuitOrToKick = 0;
};

// All players move to another lobby, which was found for them.
class LobbyLoopTransferPlayers_Response : public Command_Response_Results {};
class LobbyLoopTransferPlayers_Request : public LobbyRequest<LobbyLoopTransferPlayers_Response> {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::LobbyData> LobbyData;
};

// --- Within the lobby

// An empty creature takes the present one back.
class LobbyAddCreature_Response : public Command_Response_Results {};
class LobbyAddCreature_Request : public LobbyRequest<LobbyAddCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string LobbyCreatureID;
  bool IsInRightDayForRaidData = false;
};

class LobbyAddMessage_Response : public Command_Response_Results {};
class LobbyAddMessage_Request : public LobbyRequest<LobbyAddMessage_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string LobbyMessageLocId;
  LobbyData::MessageDestination LobbyMessageDestination{};
  int64_t SenderId = 0, SenderIconId = 0;
  std::string SenderGamerId;
  int64_t TaggedPlayerId = 0;
  std::string TaggedPlayerGamerId;
};

// Only "lbva" says that the raid begins.
class LobbyStartRaid_Response : public Command_Response_Results {};
class LobbyStartRaid_Request : public LobbyRequest<LobbyStartRaid_Response> {};

// --- Invitations

class LobbyAccountToInvite {
 public:
  void Describe(Fields& fields);
  int64_t AccountId = 0;
  std::string PresenceStatus;
  bool SendPushNotification = false;
};

class LobbyInvite_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::LobbyData> LobbyData;
};
class LobbyInvite_Request : public LobbyRequest<LobbyInvite_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string RaidDataId;
  std::vector<LobbyAccountToInvite> AccountsToInvite;
  int64_t LobbyGuildToInvite = 0;
  std::string LobbyInviteNotifTitle, LobbyInviteNotifBody;
  std::string LobbyLat, LobbyLng;
  std::string InviterGamerName;
  int64_t InviterGamerIcon = 0;
  int64_t LobbyInviteExpirationTime = 0;
};

class LobbyRemoveInvite_Response : public Command_Response_Results {};
class LobbyRemoveInvite_Request : public SfcRequestFor<LobbyRemoveInvite_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string LobbyLoopUuid;
};

class MutePlayer_Response : public Command_Response_Results {};
class MutePlayer_Request : public SfcRequestFor<MutePlayer_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountsToMute;
};

class UnmutePlayer_Response : public Command_Response_Results {};
class UnmutePlayer_Request : public SfcRequestFor<UnmutePlayer_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t AccountToUnmute = 0;
};

// Invitations that come while the player isn't there.
class ToggleRaidOfflineInviteNotification_Response : public Command_Response_Results {};
class ToggleRaidOfflineInviteNotification_Request
    : public SfcRequestFor<ToggleRaidOfflineInviteNotification_Response> {
 public:
  void Describe(Fields& fields) override;
  bool NotificationDisabled = false;
};

}  // namespace Zal
