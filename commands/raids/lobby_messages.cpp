/*
 * Binds each lobby request and pushed message to its command id, and lists the keys under which
 * their fields travel. A request's Describe names its own fields and then calls its base, which
 * adds the common ones; for a LobbyRequest that includes the lobby's id. Fields without Optional
 * are those that belong to every such message. The server's result codes are turned into
 * localisation keys here as well.
 */
#include "commands/raids/lobby_messages.h"

#include <unordered_map>

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

// Nothing below refers to these constants by name: constructing them is what links a message type
// to its id. A new message needs an entry here besides its Describe. SfcCommand takes a request;
// SfcServerMessage takes a response that comes without one.
const SfcCommand<LobbyCreateOrJoin_Request> CREATE_OR_JOIN(CommandIds::LOBBY_CREATE_OR_JOIN);
const SfcServerMessage<LobbyStorageReceived_Response> STORAGE(CommandIds::LOBBY_STORAGE_RECEIVED);
const SfcCommand<LobbyLoopUpdate_Request> UPDATE(CommandIds::LOBBY_LOOP_UPDATE);
const SfcCommand<LobbyLoopQuitOrKick_Request> QUIT_OR_KICK(CommandIds::LOBBY_LOOP_QUIT_OR_KICK);
const SfcCommand<LobbyLoopTransferPlayers_Request> TRANSFER(CommandIds::LOBBY_LOOP_TRANSFER_PLAYERS);
const SfcCommand<LobbyAddCreature_Request> ADD_CREATURE(CommandIds::LOBBY_ADD_CREATURE);
const SfcCommand<LobbyAddMessage_Request> ADD_MESSAGE(CommandIds::LOBBY_ADD_MESSAGE);
const SfcCommand<LobbyStartRaid_Request> START_RAID(CommandIds::LOBBY_START_RAID);
const SfcCommand<LobbyInvite_Request> INVITE(CommandIds::LOBBY_INVITE);
const SfcCommand<LobbyRemoveInvite_Request> REMOVE_INVITE(CommandIds::LOBBY_REMOVE_INVITE);
const SfcCommand<MutePlayer_Request> MUTE(CommandIds::RAID_INVITE_MUTED_PLAYERS);
const SfcCommand<UnmutePlayer_Request> UNMUTE(CommandIds::RAID_INVITE_UNMUTE_PLAYER);
const SfcCommand<ToggleRaidOfflineInviteNotification_Request> TOGGLE_OFFLINE_INVITES(
    CommandIds::RAID_OFFLINE_NOTIFICATION_TOGGLE);

}  // namespace

// Several results share one text: "olip", "fcr" and "lbaex" all give
// IDS_LOBBY_ERROR_FAILED_TO_CREATE_LOBBY. The keys are held as std::string, so they are compared
// by their text and not by the address of the constant.
std::string LobbyActionResult::ResultToLocId(const std::string& result) {
  static const std::unordered_map<std::string, std::string> KEYS{
      {Unknown, "IDS_LOBBY_ERROR_GENERAL"},
      {InputInvalid, "IDS_LOBBY_ERROR_GENERAL"},
      {OtherLobbyInProgress, "IDS_LOBBY_ERROR_FAILED_TO_CREATE_LOBBY"},
      {FailedToCreateLoop, "IDS_LOBBY_ERROR_FAILED_TO_CREATE_LOBBY"},
      {FailedToAddAccount, "IDS_LOBBY_ERROR_FAILED_TO_ADD_ACCOUNT"},
      {LobbyAlreadyExists, "IDS_LOBBY_ERROR_FAILED_TO_CREATE_LOBBY"},
      {LobbyNotExists, "IDS_LOBBY_ERROR_LOBBY_NOT_EXISTS"},
      {NoPublicLobbyAvailable, "IDS_LOBBY_ERROR_NO_PUBLIC_LOBBY_AVAILABLE"},
      {FailedToAddCreature, "IDS_LOBBY_ERROR_FAILED_TO_ADD_CREATURE"},
      {FailedToAddCreatureRaidStarting, "IDS_LOBBY_ERROR_FAILED_TO_ADD_CREATURE_RAID_STARTING"},
      {InvalidRetyrParam, "IDS_LOBBY_ERROR_GENERAL"},
      {maxRetryReached, "IDS_LOBBY_ERROR_GENERAL"},
      {FailGetStorage, "IDS_LOBBY_ERROR_GENERAL"},
      {WrongDayForRaid, "IDS_RAID_ERROR_NOT_IN_ADMISSIBLE_TIME_FRAME"},
      {FailedQuitOrQuick, "IDS_LOBBY_ERROR_GENERAL"},
  };
  const auto key = KEYS.find(result);
  // "lbisf", for example, has no entry and gives an empty string, so callers must be ready for
  // one. Using find keeps unknown results from being added to the shared map.
  return key == KEYS.end() ? "" : key->second;
}

// --- Into the lobby, and out of it

void LobbyCreateOrJoin_Request::Describe(Fields& fields) {
  // The one field of its own that isn't Optional: which of the others matter depends on the
  // action.
  fields("sack", Action);
  fields("rdid", RaidDataId, Optional{});
  fields("lbplrs", Players, Optional{});
  fields("lblt", Lat, Optional{});
  fields("lbln", Lng, Optional{});
  fields("plt", PlayerLat, Optional{});
  fields("pln", PlayerLng, Optional{});
  fields("lbcid", LobbyCreatureID, Optional{});
  fields("lbiac", LobbyInviterAccountId, Optional{});
  fields("ppn", GamerIdNames, Optional{});
  fields("pgi", GamerIdIcons, Optional{});
  fields("lbirr", LobbyRejectReason, Optional{});
  fields("lbimm", IsMatchmaking, Optional{});
  fields("c", IsBypassCheck, Optional{});
  // Adds "lu", the lobby's id, through LobbyRequest; without this call the request couldn't say
  // which lobby it means.
  LobbyRequest::Describe(fields);
}

void LobbyStorageReceived_Response::Describe(Fields& fields) {
  // The same key holds the lobby in the answers to an update and an invitation, and in the
  // transfer request.
  fields("lblps", LobbyData, Optional{});
  CommandEventsResults::Describe(fields);
}

void LobbyLoopUpdate_Response::Describe(Fields& fields) {
  fields("lblps", LobbyData, Optional{});
  Command_Response_Results::Describe(fields);
}

void LobbyLoopQuitOrKick_Request::Describe(Fields& fields) {
  // Quitting and kicking are one command; they differ only in the account that is named here.
  fields("lbatq", AccountToQuitOrToKick);
  LobbyRequest::Describe(fields);
}

void LobbyLoopTransferPlayers_Request::Describe(Fields& fields) {
  // Not Optional, unlike the lobby in the answers: it is the destination, and "lu" from the base
  // is a separate field.
  fields("lblps", LobbyData);
  LobbyRequest::Describe(fields);
}

// --- Within the lobby

void LobbyAddCreature_Request::Describe(Fields& fields) {
  // Not Optional, since an empty id has a meaning of its own.
  fields("lbcid", LobbyCreatureID);
  fields("irdfrd", IsInRightDayForRaidData);
  LobbyRequest::Describe(fields);
}

// Sender and tagged player have keys of their own here, while LobbyMessage holds them by position
// in Parameters and StringParameters. Nobody tagged is 0 by default here, but INVALID_VALUE, -1,
// when LobbyMessage is asked.
void LobbyAddMessage_Request::Describe(Fields& fields) {
  fields("lbmsc", LobbyMessageLocId);
  fields("lbmsd", LobbyMessageDestination);
  fields("lbmssi", SenderId, Optional{});
  fields("lbmstpi", TaggedPlayerId, Optional{});
  fields("lbmssii", SenderIconId, Optional{});
  fields("lbmssgi", SenderGamerId, Optional{});
  fields("lbmsptgi", TaggedPlayerGamerId, Optional{});
  LobbyRequest::Describe(fields);
}

// --- Invitations

void LobbyAccountToInvite::Describe(Fields& fields) {
  // A plain part of LobbyInvite_Request without a base class, so no further Describe is called.
  fields("lbaid", AccountId, Optional{});
  fields("lbprs", PresenceStatus, Optional{});
  fields("lbspn", SendPushNotification, Optional{});
}

void LobbyInvite_Response::Describe(Fields& fields) {
  fields("lblps", LobbyData, Optional{});
  Command_Response_Results::Describe(fields);
}

void LobbyInvite_Request::Describe(Fields& fields) {
  fields("rdid", RaidDataId);
  // Accounts and guild are both Optional, so an invitation can name either; title, text, place,
  // inviter and expiry belong to each.
  fields("lbati", AccountsToInvite, Optional{});
  fields("lbgti", LobbyGuildToInvite, Optional{});
  fields("lbivt", LobbyInviteNotifTitle);
  fields("lbivb", LobbyInviteNotifBody);
  fields("lblt", LobbyLat);
  fields("lbln", LobbyLng);
  fields("ppn", InviterGamerName);
  fields("pgi", InviterGamerIcon);
  fields("lbiet", LobbyInviteExpirationTime);
  LobbyRequest::Describe(fields);
}

void LobbyRemoveInvite_Request::Describe(Fields& fields) {
  // This request derives from SfcRequestFor and not from LobbyRequest, so it must name "lu"
  // itself, and here the id isn't Optional.
  fields("lu", LobbyLoopUuid);
  SfcRequestFor::Describe(fields);
}

void MutePlayer_Request::Describe(Fields& fields) {
  // Muting takes a list of accounts, unmuting a single one.
  fields("mplist", AccountsToMute);
  SfcRequestFor::Describe(fields);
}

void UnmutePlayer_Request::Describe(Fields& fields) {
  fields("unmutep", AccountToUnmute);
  SfcRequestFor::Describe(fields);
}

void ToggleRaidOfflineInviteNotification_Request::Describe(Fields& fields) {
  // The flag is negative: true turns the notifications off.
  fields("notdis", NotificationDisabled);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
