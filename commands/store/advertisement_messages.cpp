/*
 * Ties the commands about watched advertisements and offerwall tasks to their ids and describes
 * their messages. Placement and key go out with UpdateAdLimit_Request and come back in its answer,
 * so that the new count can be matched to what the player waits for.
 */
#include "commands/store/advertisement_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<UpdateAdLimit_Request> UPDATE_LIMIT(CommandIds::UPDATE_AD_LIMIT,
                                                     {.Critical = CriticalLevel::Low});
const SfcCommand<FinishOfferwallTask_Request> FINISH_TASK(CommandIds::FINISH_OFFERWALL_TASK);
const SfcCommand<DebugSetDailyAdsLimits_Request> SET_WATCHED(CommandIds::CHEAT_SET_DAILY_ADS_LIMITS);

}  // namespace

void UpdateAdLimit_Response::Describe(Fields& fields) {
  fields("apn", AdPlacementName);
  fields("apk", AdPlacementKey);
  fields("clc", CurrentLimitCount);
  // No value means that no incubator was concerned; an empty list would be a list all the same.
  // Check for it before replacing the known ones.
  fields("dil", Incubators, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateAdLimit_Request::Describe(Fields& fields) {
  fields("apn", AdPlacementName);
  fields("apk", AdPlacementKey);
  fields("arp", AdRuntimePlatform);
  CriticalRequest::Describe(fields);
}

void FinishOfferwallTask_Response::Describe(Fields& fields) {
  fields("tt", TasksToday, Optional{});
  Reward_Response::Describe(fields);
}

void DebugSetDailyAdsLimits_Response::Describe(Fields& fields) {
  // The request uses the same key for the counts to set, while the answer lists those of all
  // placements.
  fields("dll", DailyAdsLimitsList);
  Command_Response_Results::Describe(fields);
}

void DebugSetDailyAdsLimits_Request::Describe(Fields& fields) {
  fields("dll", DailyAdsLimitsList);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
