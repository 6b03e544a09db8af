#include "features/rewards/reward_interface_manager.h"

#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

RewardInterfaceManager::RewardInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<CollectReward_Dispatcher>();
  AddCommand<GetArenaUnlockedReward_Dispatcher>();
}

void CollectReward_Dispatcher::Fill(CollectReward_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.RewardId = Arguments().getParam<std::string>(REWARD_ID);
}

void CollectReward_Dispatcher::CommandCallBack(const Ptr<CollectReward_Response>& response) {
  if (HasSucceeded(response))
    Collect(*response, {.Origin = {.IsPurchase = Arguments().getParam<bool>(IS_PURCHASE)}});
}

void GetArenaUnlockedReward_Dispatcher::Fill(GetArenaUnlockedReward_Request& request) {
  request.UnlockedRewardArena = Arguments().getParam<int64_t>(ARENA);
}

void GetArenaUnlockedReward_Dispatcher::CommandCallBack(
    const Ptr<GetArenaUnlockedReward_Response>& response) {
  if (!HasSucceeded(response))
    return LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
  Collect(*response);
  if (!response->PlayerStatus) return;
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  status.HighestTrophies = response->PlayerStatus->HighestTrophies;
  status.UnlockedRewardArena = response->PlayerStatus->UnlockedRewardArena;
}

}  // namespace Zal
