#include "commands/account/get_player_status.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

const SfcCommand<GetPlayerStatus_Request> GET_PLAYER_STATUS(CommandIds::GET_PLAYER_STATUS);

void TakeOver(const Ptr<GetPlayerStatus_Response>& response) {
  if (!response || !response->Ok || !response->PlayerStatus) {
    return EventDelegate::FirePlayerStatusRetrieved(response);
  }
  PlayerSave& save = PlayerSave::Instance();
  const int32_t highestTrophies = save.PlayerStatus->HighestTrophies;
  save.PlayerStatus = response->PlayerStatus;
  EventDelegate::FirePlayerStatusRetrieved(response);
  EventDelegate::FirePlayerLevelChangedEvent();
  const auto& isCollecting = GetPlayerStatus_Request::IsCollectingRewards;
  if (!isCollecting || !isCollecting()) EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FirePlayerHighestTrophiesChangedEvent(highestTrophies, save.PlayerStatus->HighestTrophies);
}

}  // namespace

void GetPlayerStatus_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus);
  Command_Response_Results::Describe(fields);
}

const Setup PLAYER_STATUS([](Engine::World& world) {
  DefineCommand<GetPlayerStatus_Request>(world, &TakeOver);
  FetchAtStartUp<GetPlayerStatus_Request>(world);
});

}  // namespace Zal
