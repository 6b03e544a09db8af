// What the player does with his battle incubators. The answers keep BattleIncubatorSave up to date.
#pragma once
#include "commands/battle_incubators/battle_incubator.h"
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"

namespace Zal {

// What callers pass.
struct BattleIncubatorParameters {
  static constexpr const char* INCUBATOR_ID = "biid";  // int64_t
  // To open it before its time is over
  static constexpr const char* SKIP_COST = "bisc";  // bool: the player has watched an advertisement for it
  static constexpr const char* COST_REDUCTION =
      "icre";  // std::string: the tracking id of the event that lowers the price
};

// Ends with EventDelegate::BattleIncubatorListRetrieved, also without an answer.
class GetBattleIncubatorList_Dispatcher : public NetworkCommand<BattleIncubatorList_Request> {
 public:
  explicit GetBattleIncubatorList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_BATTLE_INCUBATOR_LIST, {.WaitsForAnswer = true}) {}

 protected:
  void CommandCallBack(const Ptr<BattleIncubatorList_Response>& response) override;
};

// Ends with EventDelegate::ReadBattleIncubator, unless it was refused.
class ReadBattleIncubator_Dispatcher : public NetworkCommand<ReadBattleIncubator_Request> {
 public:
  explicit ReadBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(ReadBattleIncubator_Request& request) override;
  void CommandCallBack(const Ptr<ReadBattleIncubator_Response>& response) override;
};

// Ends with EventDelegate::UnlockBattleIncubator, unless it was refused.
class UnlockBattleIncubator_Dispatcher : public NetworkCommand<UnlockBattleIncubator_Request> {
 public:
  explicit UnlockBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(UnlockBattleIncubator_Request& request) override;
  void CommandCallBack(const Ptr<UnlockBattleIncubator_Response>& response) override;
};

// Until the answer is there, the player can't tap anything. Ends with EventDelegate::OpenBattleIncubator, unless it was
// refused.
class OpenBattleIncubator_Dispatcher : public NetworkCommand<OpenBattleIncubator_Request> {
 public:
  explicit OpenBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(OpenBattleIncubator_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<OpenBattleIncubator_Response>& response) override;
};

}  // namespace Zal
