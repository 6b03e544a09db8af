// What the player does with his incubator of the day. The answers keep DailyBattleIncubatorSave up to date.
#pragma once
#include "commands/battle_incubators/daily_battle_incubator.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"
#include "commands/rewards/reward.h"

namespace Zal {

// Ends with EventDelegate::DailyBattleIncubatorListRetrieved, also without an answer.
class GetDailyBattleIncubatorList_Dispatcher : public NetworkCommand<GetDailyBattleIncubatorList_Request> {
 public:
  explicit GetDailyBattleIncubatorList_Dispatcher(const CommandServices& services);

 protected:
  void CommandCallBack(const Ptr<GetDailyBattleIncubatorList_Response>& response) override;
};

// Ends with EventDelegate::ReadDailyBattleIncubator, unless it was refused.
class ReadDailyBattleIncubator_Dispatcher : public NetworkCommand<ReadDailyBattleIncubator_Request> {
 public:
  explicit ReadDailyBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void CommandCallBack(const Ptr<ReadDailyBattleIncubator_Response>& response) override;
};

// Until the answer is there, the player can't tap anything. Ends with EventDelegate::OpenDailyBattleIncubator, unless
// it was refused.
class OpenDailyBattleIncubator_Dispatcher : public NetworkCommand<OpenDailyBattleIncubator_Request> {
 public:
  explicit OpenDailyBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(OpenDailyBattleIncubator_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<OpenDailyBattleIncubator_Response>& response) override;
};

}  // namespace Zal
