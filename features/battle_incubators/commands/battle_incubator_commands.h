// What the player does with his battle incubators. The answers keep BattleIncubatorSave up to date.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "features/battle_incubators/commands/battle_incubator.h"

namespace Zal {

// What callers pass.
struct BattleIncubatorParameters {
  static constexpr const char* INCUBATOR_ID = "biid";  // int64_t
  // To open it before its time is over
  static constexpr const char* SKIP_COST = "bisc";  // bool: the player has watched an advertisement for it
  static constexpr const char* COST_REDUCTION =
      "icre";  // std::string: the tracking id of the event that lowers the price
};

// Asks for all. Ends with EventDelegate::BattleIncubatorListRetrieved, also without an answer.
class BattleIncubatorList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  BattleIncubatorSave Incubators;
};
class BattleIncubatorList_Request : public SfcRequestFor<BattleIncubatorList_Response> {};
class GetBattleIncubatorList_Dispatcher : public NetworkCommand<BattleIncubatorList_Request> {
 public:
  explicit GetBattleIncubatorList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_BATTLE_INCUBATOR_LIST, {.WaitsForAnswer = true}) {}

 protected:
  void CommandCallBack(const Ptr<BattleIncubatorList_Response>& response) override;
};

class BattleIncubator_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<BattleIncubator> Incubator;
};

// The player has seen a new one. Ends with EventDelegate::ReadBattleIncubator, unless it was refused.
class ReadBattleIncubator_Response : public BattleIncubator_Response {};
class ReadBattleIncubator_Request : public CriticalRequest<ReadBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
};
class ReadBattleIncubator_Dispatcher : public NetworkCommand<ReadBattleIncubator_Request> {
 public:
  explicit ReadBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(ReadBattleIncubator_Request& request) override;
  void CommandCallBack(const Ptr<ReadBattleIncubator_Response>& response) override;
};

// Starts one. Ends with EventDelegate::UnlockBattleIncubator, unless it was refused.
class UnlockBattleIncubator_Response : public BattleIncubator_Response {};
class UnlockBattleIncubator_Request : public CriticalRequest<UnlockBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
  bool IsSubscribed = false;
};
class UnlockBattleIncubator_Dispatcher : public NetworkCommand<UnlockBattleIncubator_Request> {
 public:
  explicit UnlockBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(UnlockBattleIncubator_Request& request) override;
  void CommandCallBack(const Ptr<UnlockBattleIncubator_Response>& response) override;
};

// Opens one, and shows what it held. Until the answer is there, the player can't tap anything. Ends with
// EventDelegate::OpenBattleIncubator, unless it was refused.
class OpenBattleIncubator_Response : public BattleIncubator_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;
  std::vector<Ptr<GameServerMap>> Rewards;
  std::vector<TypeAmount> ModifiedResources;
  std::string MissedRewardId;
};
class OpenBattleIncubator_Request : public CriticalRequest<OpenBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
  bool SkipCost = false;
  std::string PvPIncubatorCostReductionEvent;
};
class OpenBattleIncubator_Dispatcher : public NetworkCommand<OpenBattleIncubator_Request> {
 public:
  explicit OpenBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(OpenBattleIncubator_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<OpenBattleIncubator_Response>& response) override;
};

}  // namespace Zal
