#include "commands/battle_incubators/daily_incubator_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetDailyBattleIncubatorList_Request> GET_LIST(CommandIds::GET_DAILY_BATTLE_INCUBATOR_LIST,
                                                               {.Critical = CriticalLevel::Low});
const SfcCommand<ReadDailyBattleIncubator_Request> READ(CommandIds::READ_DAILY_BATTLE_INCUBATOR,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<OpenDailyBattleIncubator_Request> OPEN(CommandIds::OPEN_DAILY_BATTLE_INCUBATOR,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<SetDailyBattleIncubator_Request> SET(CommandIds::SET_DAILY_BATTLE_INCUBATOR);

}  // namespace

void DailyBattleIncubator_Response::Describe(Fields& fields) {
  fields("dil", DailyIncubatorList, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Opening it

void OpenDailyBattleIncubator_Response::Describe(Fields& fields) {
  RewardAnswer::Describe(fields);
  DailyBattleIncubator_Response::Describe(fields);
}

void OpenDailyBattleIncubator_Request::Describe(Fields& fields) {
  fields("su", IsSubscribed);
  CriticalRequest::Describe(fields);
}

// --- For developers

void SetDailyBattleIncubator_Request::Describe(Fields& fields) {
  fields("pts", Points);
  fields("rdil", ResetDailyIncubator);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
