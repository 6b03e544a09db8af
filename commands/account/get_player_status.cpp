#include "commands/account/get_player_status.h"

#include "events/player_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<GetPlayerStatus_Request> GET_PLAYER_STATUS(CommandIds::GET_PLAYER_STATUS);
}

void GetPlayerStatus_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus);
  Command_Response_Results::Describe(fields);
}

void GetPlayerStatus_Dispatcher::Fill(GetPlayerStatus_Request&) {
  _connection.Clear();
  _connection.Add(EventDelegate::UserDisconnected, [this] { _needToResendCommand = true; });
  _connection.Add(EventDelegate::UserReconnected, this, &GetPlayerStatus_Dispatcher::OnReconnected);
}

void GetPlayerStatus_Dispatcher::OnReconnected() {
  if (std::exchange(_needToResendCommand, false)) SendCommand(New<Parameters>());
}

void GetPlayerStatus_Dispatcher::CommandCallBack(const Ptr<GetPlayerStatus_Response>& response) {
  _connection.Clear();
  if (!response || !response->Ok || !response->PlayerStatus) {
    return EventDelegate::FirePlayerStatusRetrieved(response);
  }
  PlayerSave& save = PlayerSave::Instance();
  const int32_t highestTrophies = save.PlayerStatus->HighestTrophies;
  save.PlayerStatus = response->PlayerStatus;
  EventDelegate::FirePlayerStatusRetrieved(response);
  EventDelegate::FirePlayerLevelChangedEvent();
  if (!IsCollectingRewards || !IsCollectingRewards()) EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FirePlayerHighestTrophiesChangedEvent(highestTrophies, save.PlayerStatus->HighestTrophies);
}

}  // namespace Zal
