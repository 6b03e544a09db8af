// What the player does with his battle incubators, as it travels.
#pragma once
#include "commands/battle_incubators/battle_incubator.h"
#include "commands/framework/messages.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

// Asks for all.
class BattleIncubatorList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  BattleIncubatorSave Incubators;
};
class BattleIncubatorList_Request : public SfcRequestFor<BattleIncubatorList_Response> {};

class BattleIncubator_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<BattleIncubator> Incubator;
};

// The player has seen a new one.
class ReadBattleIncubator_Response : public BattleIncubator_Response {};
class ReadBattleIncubator_Request : public CriticalRequest<ReadBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
};

// Starts one.
class UnlockBattleIncubator_Response : public BattleIncubator_Response {};
class UnlockBattleIncubator_Request : public CriticalRequest<UnlockBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
  bool IsSubscribed = false;
};

// Opens one, and shows what it held.
class OpenBattleIncubator_Response : public BattleIncubator_Response, public RewardAnswer {
 public:
  void Describe(Fields& fields) override;
};
class OpenBattleIncubator_Request : public CriticalRequest<OpenBattleIncubator_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t IncubatorId = 0;
  bool SkipCost = false;
  std::string PvPIncubatorCostReductionEvent;
};

}  // namespace Zal
