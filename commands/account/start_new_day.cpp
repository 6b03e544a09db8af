#include "commands/account/start_new_day.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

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

// --- What the answer changes

namespace {

void TakeOver(const Ptr<StartNewDay_Response>& response) {
  if (HasSucceeded(response)) {
    DailyLimits_Response::Take(response->DailyLimitsSave);
    if (response->DonationSave) PlayerSave::Instance().Set(*response->DonationSave);
    if (response->RecyclingSave) PlayerSave::Instance().Set(*response->RecyclingSave);
    if (response->IOTSave) PlayerSave::Instance().Set(*response->IOTSave);
  }
  EventDelegate::FireDawnOfANewDay(HasSucceeded(response));
}

}  // namespace

const Setup NEW_DAY([](Engine::World& world) { DefineCommand<StartNewDay_Request>(world, &TakeOver); });

}  // namespace Zal
