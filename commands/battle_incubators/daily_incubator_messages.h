// What the player does with his incubator of the day, as it travels.
#pragma once
#include "commands/battle_incubators/daily_battle_incubator.h"
#include "commands/framework/messages.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

class DailyBattleIncubator_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  DailyBattleIncubators DailyIncubatorList;
};

class GetDailyBattleIncubatorList_Response : public DailyBattleIncubator_Response {};
class GetDailyBattleIncubatorList_Request : public CriticalRequest<GetDailyBattleIncubatorList_Response> {};

// The player has seen a new one.
class ReadDailyBattleIncubator_Response : public DailyBattleIncubator_Response {};
class ReadDailyBattleIncubator_Request : public CriticalRequest<ReadDailyBattleIncubator_Response> {};

// Opens a full one, and shows what it held.
class OpenDailyBattleIncubator_Response : public DailyBattleIncubator_Response, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
};
class OpenDailyBattleIncubator_Request : public CriticalRequest<OpenDailyBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsSubscribed = false;
};

// For developers: fills the present one as far as they want, or removes it.
class SetDailyBattleIncubator_Response : public DailyBattleIncubator_Response {};
class SetDailyBattleIncubator_Request : public SfcRequestFor<SetDailyBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Points = 0;
  bool ResetDailyIncubator = false;
};

}  // namespace Zal
