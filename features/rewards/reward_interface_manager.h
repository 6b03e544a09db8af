// The commands whose answers show the player rewards by themselves.
#pragma once
#include "commands/framework/interface_manager.h"
#include "commands/rewards/arena_reward.h"
#include "commands/rewards/collect_reward.h"
#include "commands/rewards/redeem_reward.h"

namespace Zal {

class RewardInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit RewardInterfaceManager(const CommandServices& services);
};

class CollectReward_Dispatcher : public NetworkCommand<CollectReward_Request> {
 public:
  static constexpr const char* REWARD_ID = "rid";                // a RewardData's GUID
  static constexpr const char* IS_PURCHASE = "debugIsPurchase";  // bool

  explicit CollectReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::COLLECT_REWARD) {}

 protected:
  void Fill(CollectReward_Request& request) override;
  void CommandCallBack(const Ptr<CollectReward_Response>& response) override;
};

// What the arena brings that the player has just reached.
class GetArenaUnlockedReward_Dispatcher : public NetworkCommand<GetArenaUnlockedReward_Request> {
 public:
  static constexpr const char* ARENA = "urda";  // int64_t, its type id

  explicit GetArenaUnlockedReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_ARENA_UNLOCKED_REWARD) {}

 protected:
  void Fill(GetArenaUnlockedReward_Request& request) override;
  void CommandCallBack(const Ptr<GetArenaUnlockedReward_Response>& response) override;
};

// Redeems the code of a reward link, and tells the player how it went.
class RedeemReward_Dispatcher : public NetworkCommand<RedeemReward_Request> {
 public:
  static constexpr const char* SECRET_CODE = "sc";  // std::string

  explicit RedeemReward_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, RedeemReward_Request::REDEEM_REWARD_COMMAND, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(RedeemReward_Request& request) override;
  void CommandCallBack(const Ptr<RedeemReward_Response>& response) override;
};

}  // namespace Zal
