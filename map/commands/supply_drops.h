// Supply drops and other objects of the map: when each can be used again, and opening one. What the server tells of
// them is in PlayerSave before the events tell of it.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/daily_limits.h"
#include "commands/map/geo_parameters.h"
#include "commands/map/supply_drop_messages.h"
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "events/game_state.h"

namespace Zal {

class GetSupplyDrop_Dispatcher : public NetworkCommand<GetSupplyDrop_Request> {
 public:
  explicit GetSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GEO_GET_SUPPLY_DROP) {}

 protected:
  void CommandCallBack(const Ptr<GetSupplyDrop_Response>& response) override;
};

// Calls the argument CALLBACK, an OnSupplyDropCollected, and ends with EventDelegate::SupplyDropCollected. The rewards
// wait until RewardCollectController shows them.
using OnSupplyDropCollected = std::function<void(bool isCollected, const Reward::Rewards& rewards)>;

class CollectSupplyDrop_Dispatcher : public NetworkCommand<CollectSupplyDrop_Request> {
 public:
  explicit CollectSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SUPPLY_DROP_COLLECT,
                       {.WaitsForAnswer = true,
                        .Repeated = RepeatedAnswers::HandleAfterStartUp,
                        .RepeatedInState = GameState::MainMenu}) {}

 protected:
  void Fill(CollectSupplyDrop_Request& request) override;
  void CommandCallBack(const Ptr<CollectSupplyDrop_Response>& response) override;

 private:
  Reward::Rewards Take(const CollectSupplyDrop_Response& response) const;
};

class ResetCooldownSupplyDrop_Dispatcher : public NetworkCommand<ResetCooldownSupplyDrop_Request> {
 public:
  explicit ResetCooldownSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RESET_SUPPLY_DROP_COOLDOWN) {}

 protected:
  void Fill(ResetCooldownSupplyDrop_Request& request) override;
  void CommandCallBack(const Ptr<ResetCooldownSupplyDrop_Response>& response) override;
};

}  // namespace Zal
