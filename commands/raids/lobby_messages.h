// What client and game server say to one another about a raid's lobby:
//
//   LobbyCreateOrJoin   makes a lobby, joins one, or refuses an invitation. Its answer only tells whether that is on its
//                       way: the lobby itself is pushed
//   LobbyStorage        pushed: what has happened, as a LobbyActionResult, with the lobby
//   LobbyLoopUpdate     asks for the lobby as it is now, every few seconds
//
// Whoever sends them in the game asks LobbyManager (features/raids/lobby/), or RaidInviteManager about an invitation.
#pragma once
#include "commands/framework/messages.h"
#include "commands/raids/lobby_data.h"

namespace Zal {

// What LobbyCreateOrJoin is to do.
struct LobbyInputCommandParameters {
  static constexpr const char* LOBBY_ACTION_CREATE = "lbap";
  static constexpr const char* LOBBY_ACTION_ACCEPTING_INVITATION = "lbai";
  static constexpr const char* LOBBY_ACTION_REJECT_INVITATION = "lbri";
  static constexpr const char* LOBBY_ACTION_JOIN_WITH_UUID = "lbvgt";
};

// What the server says about a lobby, as an answer or unasked.
struct LobbyActionResult {
  static constexpr const char* PlayerAddedToLoop = "pal";
  static constexpr const char* PlayerRemovedFromLoop = "prl";
  static constexpr const char* Unknown = "u";
  static constexpr const char* ValidAction = "lbva";
  static constexpr const char* InputInvalid = "i";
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

  // What the player is told, unless LobbyManager has words of its own for it; empty for a result without any here.
  static std::string ResultToLocId(const std::string& result);
};

// --- Into the lobby, and out of it

// An operation on a lobby, in which the others go on meanwhile.
template <class Response>
class LobbyRequest : public MomentaryRequest<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("lu", LobbyLoopUuid, Optional{});
    MomentaryRequest<Response>::Describe(fields);
  }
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
