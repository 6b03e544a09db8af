#include "features/missed_rewards/missed_reward_commands.h"

#include "events/reward_events.h"

namespace Zal {

MissedRewardInterfaceManager::MissedRewardInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetMissedReward_Dispatcher>();
  AddCommand<CollectMissedReward_Dispatcher>();
}

void GetMissedReward_Dispatcher::CommandCallBack(const Ptr<GetMissedReward_Response>& response) {
  const bool hasSome = HasSucceeded(response) && response->Missed;
  EventDelegate::FireMissedRewardReceived(hasSome ? response->Missed : New<MissedRewards>());
}

void CollectMissedReward_Dispatcher::Fill(CollectMissedReward_Request& request) {
  request.RewardIds = Arguments().getParam<std::vector<std::string>>(MISSED_REWARD_LIST_ID);
}

}  // namespace Zal
