#include "features/rewards/reward_interface_manager.h"

#include "commands/rewards/reward_factory.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

RewardInterfaceManager::RewardInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<CollectReward_Dispatcher>();
}

void CollectReward_Dispatcher::Fill(CollectReward_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.RewardId = Arguments().getParam<std::string>(REWARD_ID);
}

void CollectReward_Dispatcher::CommandCallBack(const Ptr<CollectReward_Response>& response) {
  if (!HasSucceeded(response)) return;
  for (const auto& creature : response->Creatures)
    PlayerSave::Instance().TryToDiscoverCreature(creature, true);
  RewardCollection collection{.Rewards = RewardFactory::CreateRewardsFrom(response->Rewards)};
  if (collection.Rewards.empty()) return;
  if (!response->MissedRewardId.empty()) collection.MissedRewardIds.push_back(response->MissedRewardId);
  collection.Origin.IsPurchase = Arguments().getParam<bool>(IS_PURCHASE);
  RewardCollectController::Instance().CollectRewards(std::move(collection));
}

}  // namespace Zal
