#include "features/raids/lobby/lobby_commands.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "features/raids/lobby/lobby_manager.h"
#include "map/world/location_manager.h"
#include "session/time/operation_uid_generator.h"
#include "social/gamer_id_provider.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Keys = LobbyInputCommandParameters;

namespace {

template <class Request>
void FillOperation(Request& request, const Parameters& arguments) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.LobbyLoopUuid = arguments.getParam<std::string>(Keys::LOBBY_LOOP_UUID);
}

// The one who asks comes first.
void FillPlayers(LobbyCreateOrJoin_Request& request, const GamerInfos& players) {
  const int64_t own = RunningGame::Current().AccountId();
  std::vector<std::pair<int64_t, GamerInfo>> order(players.begin(), players.end());
  const auto me = std::ranges::find(order, own, &std::pair<int64_t, GamerInfo>::first);
  if (me != order.end()) std::iter_swap(order.begin(), me);
  for (const auto& [account, info] : order) {
    request.Players.push_back(account);
    request.GamerIdNames.push_back(info.GamerId);
    request.GamerIdIcons.push_back(info.IconId);
  }
}

}  // namespace

// --- Into the lobby, and out of it

void LobbyCreateOrJoin_Dispatcher::Fill(LobbyCreateOrJoin_Request& request) {
  const Parameters& arguments = Arguments();
  FillOperation(request, arguments);
  request.Action = arguments.getParam<std::string>(Keys::ACTION_KEY);
  FillPlayers(request, arguments.getParam<GamerInfos>(Keys::LOBBY_PLAYERS));
  request.LobbyInviterAccountId = arguments.getParam<int64_t>(Keys::LOBBY_INVITER_ACCOUNT_ID);
  request.LobbyRejectReason = arguments.getParam<std::string>(Keys::LOBBY_REJECT_INVITE_REASON);
  request.Lat = arguments.getParam<std::string>(Keys::LOBBY_LAT);
  request.Lng = arguments.getParam<std::string>(Keys::LOBBY_LNG);
  const OrvLatLng& place = LocationManager::Instance().CurrentPlayerLatLng();
  request.PlayerLat = LobbyManager::CoordinateText(place.Lat);
  request.PlayerLng = LobbyManager::CoordinateText(place.Lng);
  request.LobbyCreatureID = arguments.getParam<std::string>(Keys::LOBBY_CREATURE_ID);
  request.IsMatchmaking = arguments.getParam<bool>(Keys::LOBBY_IS_MATCHMAKING);
  request.IsBypassCheck = arguments.getParam<bool>(Keys::IS_BYPASS_CHECK);
  request.RaidDataId = arguments.getParam<std::string>(Keys::RAID_DATA_ID);
}

void LobbyCreateOrJoin_Dispatcher::CommandCallBack(const Ptr<LobbyCreateOrJoin_Response>& response) {
  if (!response || !response->Ok) return LogResult(CommandId, CommandResults::FAILED);
  const std::string& result = response->Result;
  if (result == LobbyActionResult::ValidAction || result == LobbyActionResult::LobbyCreationOrJoinInProgress)
    return;
  if (const std::string text = LobbyActionResult::ResultToLocId(result); !text.empty())
    ToasterNotificationCenter::Instance().Post(text);
  LogWrapper::LogError("lobby create or join error : " + result);
}

void LobbyStorageReceived_Dispatcher::CommandCallBack(const Ptr<LobbyStorageReceived_Response>& event) {
  LobbyManager::Instance().ProcessLoopMessage(event->LobbyData, event->Result);
}

void LobbyLoopUpdate_Dispatcher::Fill(LobbyLoopUpdate_Request& request) {
  FillOperation(request, Arguments());
}

void LobbyLoopUpdate_Dispatcher::CommandCallBack(const Ptr<LobbyLoopUpdate_Response>& response) {
  const auto callback = Arguments().getParam<LobbyManager::UpdateCallback>(Keys::CALLBACK);
  if (callback) callback(response ? response->LobbyData : nullptr, response && response->Ok);
}

void LobbyLoopQuitOrKick_Dispatcher::Fill(LobbyLoopQuitOrKick_Request& request) {
  FillOperation(request, Arguments());
  request.AccountToQuitOrToKick = Arguments().getParam<int64_t>(Keys::LOBBY_ACCOUNT_TO_QUIT_OR_KICK);
}

void LobbyLoopTransferPlayers_Dispatcher::Fill(LobbyLoopTransferPlayers_Request& request) {
  FillOperation(request, Arguments());
  request.LobbyData = Arguments().getParam<Ptr<LobbyData>>(Keys::LOBBY_DATA);
}

void LobbyLoopTransferPlayers_Dispatcher::CommandCallBack(
    const Ptr<LobbyLoopTransferPlayers_Response>& response) {
  if (!response || response->Ok) return;
  LobbyManager::Instance().ProcessLoopMessage(nullptr, LobbyActionResult::InputInvalid);
  LogWrapper::LogError("LobbyLoopTransferPlayers_Request Failed");
}

// --- Within the lobby

void LobbyAddCreature_Dispatcher::Fill(LobbyAddCreature_Request& request) {
  FillOperation(request, Arguments());
  request.LobbyCreatureID = Arguments().getParam<std::string>(Keys::LOBBY_CREATURE_ID);
  request.IsInRightDayForRaidData = Arguments().getParam<bool>(Keys::LOBBY_IS_IN_RIGHT_DAY_FOR_RAIDDATA);
}

void LobbyAddCreature_Dispatcher::CommandCallBack(const Ptr<LobbyAddCreature_Response>& response) {
  if (!HasSucceeded(response)) LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
}

void LobbyAddMessage_Dispatcher::Fill(LobbyAddMessage_Request& request) {
  const Parameters& arguments = Arguments();
  FillOperation(request, arguments);
  request.LobbyMessageLocId = arguments.getParam<std::string>(Keys::LOBBY_MESSAGE_LOC_ID);
  request.LobbyMessageDestination =
      arguments.getParam<LobbyData::MessageDestination>(Keys::LOBBY_MESSAGE_DESTINATION);
  request.SenderId = arguments.getParam<int64_t>(Keys::LOBBY_MESSAGE_SENDER_ID);
  request.SenderIconId = arguments.getParam<int64_t>(Keys::LOBBY_MESSAGE_SENDER_ICON_ID);
  request.SenderGamerId = arguments.getParam<std::string>(Keys::LOBBY_MESSAGE_SENDER_GAMER_ID);
  request.TaggedPlayerId = arguments.getParam<int64_t>(Keys::LOBBY_MESSAGE_PLAYER_TAGGED_ID);
  request.TaggedPlayerGamerId = arguments.getParam<std::string>(Keys::LOBBY_MESSAGE_PLAYER_TAGGED_GAMER_ID);
}

void LobbyAddMessage_Dispatcher::CommandCallBack(const Ptr<LobbyAddMessage_Response>& response) {
  if (!HasSucceeded(response)) LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
}

void LobbyStartRaid_Dispatcher::Fill(LobbyStartRaid_Request& request) { FillOperation(request, Arguments()); }

void LobbyStartRaid_Dispatcher::CommandCallBack(const Ptr<LobbyStartRaid_Response>& response) {
  Tell(response && response->Ok && response->Result == LobbyActionResult::ValidAction);
}

// --- Invitations

void LobbyInvite_Dispatcher::Fill(LobbyInvite_Request& request) {
  const Parameters& arguments = Arguments();
  FillOperation(request, arguments);
  request.RaidDataId = arguments.getParam<std::string>(Keys::RAID_DATA_ID);
  request.LobbyLat = arguments.getParam<std::string>(Keys::LOBBY_LAT);
  request.LobbyLng = arguments.getParam<std::string>(Keys::LOBBY_LNG);
  request.LobbyInviteExpirationTime = arguments.getParam<int64_t>(Keys::LOBBY_INVITE_EXPIRATION_TIME);
  request.AccountsToInvite =
      arguments.getParam<std::vector<LobbyAccountToInvite>>(Keys::LOBBY_ACCOUNTS_TO_INVITE);
  request.LobbyGuildToInvite = arguments.getParam<int64_t>(Keys::LOBBY_GUILD_TO_INVITE);
  request.LobbyInviteNotifTitle = arguments.getParam<std::string>(Keys::LOBBY_INVITE_NOTIF_TITLE);
  request.LobbyInviteNotifBody = arguments.getParam<std::string>(Keys::LOBBY_INVITE_NOTIF_BODY);
  const GamerInfo inviter = GamerIdProvider::Instance().GetMyGamerInfo().begin()->second;
  request.InviterGamerName = inviter.GamerId;
  request.InviterGamerIcon = inviter.IconId;
}

void LobbyRemoveInvite_Dispatcher::Fill(LobbyRemoveInvite_Request& request) {
  request.LobbyLoopUuid = Arguments().getParam<std::string>(Keys::LOBBY_LOOP_UUID);
}

void MutePlayer_Dispatcher::Fill(MutePlayer_Request& request) {
  request.AccountsToMute = Arguments().getParam<std::vector<int64_t>>(Keys::RAID_INVITE_MUTE_PLAYERS);
}

void UnmutePlayer_Dispatcher::Fill(UnmutePlayer_Request& request) {
  request.AccountToUnmute = Arguments().getParam<int64_t>(Keys::RAID_INVITE_UNMUTE_PLAYER);
}

void ToggleRaidOfflineInviteNotification_Dispatcher::Fill(
    ToggleRaidOfflineInviteNotification_Request& request) {
  request.NotificationDisabled =
      Arguments().getParam<bool>(ToggleNotificationCommandParameters::NOTIFICATION_DISABLED);
}

}  // namespace Zal
