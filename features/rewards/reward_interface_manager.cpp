#include "features/rewards/reward_interface_manager.h"

#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/start_up_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/generic/popup_deeplink.h"

namespace Zal {

RewardInterfaceManager::RewardInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<CollectReward_Dispatcher>();
  AddCommand<GetArenaUnlockedReward_Dispatcher>();
  AddCommand<RedeemReward_Dispatcher>();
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

void RedeemReward_Dispatcher::Fill(RedeemReward_Request& request) {
  request.SecretCode = Arguments().getParam<std::string>(SECRET_CODE);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void RedeemReward_Dispatcher::CommandCallBack(const Ptr<RedeemReward_Response>& response) {
  if (!HasSucceeded(response)) {
    LogWrapper::LogError("ERROR - RedeemReward_Dispatcher response is null or not ok ");
    return EventDelegate::FireRedemptionResponseReceivedEvent();
  }
  const auto result = static_cast<OrvexNet::RewardResponse>(response->Response);
  if (result != OrvexNet::RewardResponse::Success) {
    LogWrapper::LogWarning("A reward code is refused: " + std::to_string(response->Response));
  } else if (response->Modified_Resources) {
    ResourceManager::Instance().SetCurrencies(*response->Modified_Resources);
    PlayerSave::Instance().TryToDiscoverCreatures(response->Creatures, false);
  } else {
    LogWrapper::LogWarning("The Resources of the RedeemReward dispatcher is null or empty.");
    EventDelegate::FireRedemptionResponseReceivedEvent();
  }
  EventDelegate::FireReloadRosterEvent();
  PopupDeeplink::OpenDeepLinkPopup(result, response->Rewards);
}

}  // namespace Zal
