#include "features/raids/matchmaking/raid_matchmaking_commands.h"

#include "events/battle_tab_events.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"

namespace Zal {

RaidMatchmakingInterfaceManager::RaidMatchmakingInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<SetRaidMatchmakingOnOff_Dispatcher>();
  AddCommand<RaidMatchmakingStatus_Dispatcher>();
  AddCommand<RaidMatchmakingFound_Dispatcher>();
}

void SetRaidMatchmakingOnOff_Dispatcher::Fill(SetRaidMatchmakingOnOff_Request& request) {
  using Keys = RaidMatchmakingCommandParameters;
  const Parameters& arguments = Arguments();
  request.SetMatchmakingOn = arguments.getParam<bool>(Keys::SET_MATCHMAKING_ON);
  request.LobbyData = arguments.getParam<std::string>(Keys::LOBBY_DATA);
  if (!request.SetMatchmakingOn) return;
  request.MatchmakingRole = arguments.getParam<RaidMatchmakingRole>(Keys::MATCHMAKING_ROLE);
  request.PoolName = arguments.getParam<std::string>(Keys::POOL_NAME);
  request.TimeDuration = arguments.getParam<int64_t>(Keys::TIME_DURATION);
}

// After a success, the lobby's members are told that it has changed.
void SetRaidMatchmakingOnOff_Dispatcher::CommandCallBack(
    const Ptr<SetRaidMatchmakingOnOff_Response>& response) {
  if (HasSucceeded(response)) return;
  EventDelegate::FireMatchmakingStateChangeDone();
  LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
}

void RaidMatchmakingStatus_Dispatcher::CommandCallBack(const Ptr<RaidMatchmakingStatus_Response>& event) {
  EventDelegate::FireRaidMatchmakingStatusResponseEvent(event);
}

void RaidMatchmakingFound_Dispatcher::CommandCallBack(const Ptr<RaidMatchmakingFound_Response>& event) {
  RaidMatchmakingManager::Instance().OnLobbyFound(event->LobbyData);
}

}  // namespace Zal
