// What client and server say to one another about advertisements that players watch for something.
#pragma once
#include "commands/battle_incubators/battle_incubator.h"
#include "commands/new_day/daily_limits.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

// The player has watched one that shortens a wait; those that bring something at once go along with the command for it.
class UpdateAdLimit_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string AdPlacementName, AdPlacementKey;
  int64_t CurrentLimitCount = 0;                                // how many he has watched for this today
  std::optional<std::vector<Ptr<BattleIncubator>>> Incubators;  // all of them, when one was meant
};
class UpdateAdLimit_Request : public CriticalRequest<UpdateAdLimit_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string AdPlacementName;  // data/records/store/ads_configuration.h
  std::string AdPlacementKey;   // what he waits for: a battle incubator's id, or a drone's trip
  int64_t AdRuntimePlatform = 0;
};

// He has done a task of the offerwall. Its pay is the server's business.
class FinishOfferwallTask_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  int64_t TasksToday = 0;
};
class FinishOfferwallTask_Request : public OperationRequest<FinishOfferwallTask_Response> {};

// For developers: sets how many he has watched today, by placement.
class DebugSetDailyAdsLimits_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  decltype(DailyLimitsSave::AdPlacementLimit) DailyAdsLimitsList;  // of all placements
};
class DebugSetDailyAdsLimits_Request : public SfcRequestFor<DebugSetDailyAdsLimits_Response> {
 public:
  void Describe(Fields& fields) override;
  std::map<std::string, int32_t> DailyAdsLimitsList;
};

}  // namespace Zal
