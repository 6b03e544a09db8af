#include "commands/new_day/start_new_day.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<StartNewDay_Request> START_NEW_DAY(CommandIds::START_NEW_DAY,
                                                    {.Critical = CriticalLevel::Low});
}

void StartNewDay_Response::Describe(Fields& fields) {
  fields("don", DonationSave, Optional{});
  fields("recyc", RecyclingSave, Optional{});
  fields("iot", IOTSave, Optional{});
  DailyLimits_Response::Describe(fields);
}

void StartNewDay_Request::Describe(Fields& fields) {
  fields("c", IsCheat, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
