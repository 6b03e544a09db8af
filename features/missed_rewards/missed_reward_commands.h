// Fetches the rewards that the player may not have seen, and tells the server which ones he has seen.
#pragma once
#include "commands/framework/interface_manager.h"
#include "commands/rewards/missed_rewards.h"

namespace Zal {

class MissedRewardInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit MissedRewardInterfaceManager(const CommandServices& services);
};

// Ends with EventDelegate::MissedRewardReceived, which brings nothing when there was no answer.
class GetMissedReward_Dispatcher : public NetworkCommand<GetMissedReward_Request> {
 public:
  explicit GetMissedReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_MISSED_REWARDS) {}

 protected:
  void CommandCallBack(const Ptr<GetMissedReward_Response>& response) override;
};

class CollectMissedReward_Dispatcher : public NetworkCommand<CollectMissedReward_Request> {
 public:
  static constexpr const char* MISSED_REWARD_LIST_ID = "mrwl";  // std::vector<std::string>

  explicit CollectMissedReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::COLLECT_MISSED_REWARDS) {}

 protected:
  void Fill(CollectMissedReward_Request& request) override;
};

}  // namespace Zal
