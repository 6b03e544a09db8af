// What the player does with his incubator of the day. The answers keep DailyBattleIncubatorSave up to date.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"
#include "commands/rewards/reward.h"
#include "features/battle_incubators/commands/daily_battle_incubator.h"

namespace Zal {

class DailyBattleIncubator_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  DailyBattleIncubators DailyIncubatorList;
};

// Ends with EventDelegate::DailyBattleIncubatorListRetrieved, also without an answer.
class GetDailyBattleIncubatorList_Response : public DailyBattleIncubator_Response {};
class GetDailyBattleIncubatorList_Request : public CriticalRequest<GetDailyBattleIncubatorList_Response> {};
class GetDailyBattleIncubatorList_Dispatcher : public NetworkCommand<GetDailyBattleIncubatorList_Request> {
 public:
  explicit GetDailyBattleIncubatorList_Dispatcher(const CommandServices& services);

 protected:
  void CommandCallBack(const Ptr<GetDailyBattleIncubatorList_Response>& response) override;
};

// The player has seen a new one. Ends with EventDelegate::ReadDailyBattleIncubator, unless it was refused.
class ReadDailyBattleIncubator_Response : public DailyBattleIncubator_Response {};
class ReadDailyBattleIncubator_Request : public CriticalRequest<ReadDailyBattleIncubator_Response> {};
class ReadDailyBattleIncubator_Dispatcher : public NetworkCommand<ReadDailyBattleIncubator_Request> {
 public:
  explicit ReadDailyBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void CommandCallBack(const Ptr<ReadDailyBattleIncubator_Response>& response) override;
};

// Opens a full one, and shows what it held. Until the answer is there, the player can't tap anything. Ends with
// EventDelegate::OpenDailyBattleIncubator, unless it was refused.
class OpenDailyBattleIncubator_Response : public DailyBattleIncubator_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;
  std::vector<Ptr<GameServerMap>> Rewards;
  std::string MissedRewardId;
};
class OpenDailyBattleIncubator_Request : public CriticalRequest<OpenDailyBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsSubscribed = false;
};
class OpenDailyBattleIncubator_Dispatcher : public NetworkCommand<OpenDailyBattleIncubator_Request> {
 public:
  explicit OpenDailyBattleIncubator_Dispatcher(const CommandServices& services);

 protected:
  void Fill(OpenDailyBattleIncubator_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<OpenDailyBattleIncubator_Response>& response) override;
};

// For developers: fills it as far as they want, or begins anew. Ends with EventDelegate::SetDailyBattleIncubator.
class SetDailyBattleIncubator_Response : public DailyBattleIncubator_Response {};
class SetDailyBattleIncubator_Request : public SfcRequestFor<SetDailyBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Points = 0;
  bool ResetDailyIncubator = false;
};
class SetDailyBattleIncubator_Dispatcher : public NetworkCommand<SetDailyBattleIncubator_Request> {
 public:
  static constexpr const char* POINTS = "pts";  // int64_t
  static constexpr const char* RESET = "rdil";  // bool

  explicit SetDailyBattleIncubator_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_DAILY_BATTLE_INCUBATOR) {}

 protected:
  void Fill(SetDailyBattleIncubator_Request& request) override;
  void CommandCallBack(const Ptr<SetDailyBattleIncubator_Response>& response) override;
};

}  // namespace Zal
