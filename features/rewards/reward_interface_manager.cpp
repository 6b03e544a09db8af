#include "features/rewards/reward_interface_manager.h"

#include "commands/rewards/reward_factory.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

template <class Response>
void Show(const Response& response, bool isPurchase) {
  PlayerSave::Instance().TryToDiscoverCreatures(response.Creatures, true);
  RewardCollection collection{.Rewards = RewardFactory::CreateRewardsFrom(response.Rewards)};
  if (collection.Rewards.empty()) return;
  if (!response.MissedRewardId.empty()) collection.MissedRewardIds.push_back(response.MissedRewardId);
  collection.Origin.IsPurchase = isPurchase;
  RewardCollectController::Instance().CollectRewards(std::move(collection));
}

// The screen of a new arena has blocked them. With rewards, it is their scene that gives them back.
void GiveBarsBack() {
  if (!UIManager::IsValid()) return;
  for (const char* layer : {"TopBar", "BottomBar"}) UIManager::Instance().SetBlockedInput(layer, false);
}

}  // namespace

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
  if (HasSucceeded(response)) Show(*response, Arguments().getParam<bool>(IS_PURCHASE));
}

void GetArenaUnlockedReward_Dispatcher::Fill(GetArenaUnlockedReward_Request& request) {
  request.UnlockedRewardArena = Arguments().getParam<int64_t>(ARENA);
}

void GetArenaUnlockedReward_Dispatcher::CommandCallBack(
    const Ptr<GetArenaUnlockedReward_Response>& response) {
  if (!HasSucceeded(response)) {
    GiveBarsBack();
    return LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
  }
  if (response->Rewards.empty()) GiveBarsBack();
  Show(*response, false);
  if (!response->PlayerStatus) return;
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  status.HighestTrophies = response->PlayerStatus->HighestTrophies;
  status.UnlockedRewardArena = response->PlayerStatus->UnlockedRewardArena;
}

}  // namespace Zal
