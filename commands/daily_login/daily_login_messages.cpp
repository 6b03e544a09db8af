/*
 * Ties the three requests about daily gifts to their command ids and lays out their fields. Each
 * class writes its own fields and then calls its base, so that those of the base travel too.
 */
#include "commands/daily_login/daily_login_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

const SfcCommand<GetDailyLoginSave_Request> GET_DAILY_LOGIN_SAVE(CommandIds::GET_DAILY_LOGIN_SAVE);
const SfcCommand<GetDailyLoginDailyReset_Request> GET_DAILY_LOGIN_DAILY_RESET(
    CommandIds::GET_DAILY_LOGIN_DAILY_RESET);
const SfcCommand<DailyLoginReward_Request> DAILY_LOGIN_REWARD(CommandIds::DAILY_LOGIN_REWARD_COLLECT,
                                                              {.Critical = CriticalLevel::Low});

void GetDailyLoginSave_Response::Describe(Fields& fields) {
  // The save has no key of its own here: its fields lie beside those of the base, so their keys
  // must stay distinct. The other two answers put it under "dlso", and may come without it.
  Save.Describe(fields);
  Command_Response_Results::Describe(fields);
}

void GetDailyLoginDailyReset_Response::Describe(Fields& fields) {
  fields("dlso", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetDailyLoginDailyReset_Request::Describe(Fields& fields) {
  fields("ca", IsCheatActive, Optional{});
  fields("cgd", CheatGridDay, Optional{});
  fields("cmd", CheatMissedDays, Optional{});
  fields("ctl", CheatTotalLogins, Optional{});
  fields("crbgp", CheatResetsBigGifts, Optional{});
  SfcRequestFor::Describe(fields);
}

void DailyLoginReward_Response::Describe(Fields& fields) {
  fields("dlso", Save, Optional{});
  Reward_Response::Describe(fields);
}

void DailyLoginReward_Request::Describe(Fields& fields) {
  fields("dlrt", DailyLoginRewardType, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
