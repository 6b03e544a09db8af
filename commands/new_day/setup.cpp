#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/new_day/daily_limits.h"
#include "commands/new_day/new_day_controller.h"
#include "commands/new_day/start_new_day.h"
#include "core/setup/definitions.h"
#include "events/map_events.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

void TakeOverLimits(const GetDailyLimits_Response& answer) {
  if (answer.DailyLimitsSave) PlayerSave::Instance().Set(*answer.DailyLimitsSave);
}

void TakeOver(const Ptr<StartNewDay_Response>& response) {
  if (HasSucceeded(response)) {
    if (response->DailyLimitsSave) PlayerSave::Instance().Set(*response->DailyLimitsSave);
    if (response->DonationSave) PlayerSave::Instance().Set(*response->DonationSave);
    if (response->RecyclingSave) PlayerSave::Instance().Set(*response->RecyclingSave);
    if (response->IOTSave) PlayerSave::Instance().Set(*response->IOTSave);
  }
  EventDelegate::FireDawnOfANewDay(HasSucceeded(response));
}

}  // namespace

const Setup NEW_DAY([](Engine::World& world) {
  DefineCommand<StartNewDay_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<GetDailyLimits_Request>(world, &TakeOverLimits);
  RaiseWithAnswers<GetDailyLimits_Request>(world, &EventDelegate::FireDailyLimitsRetrieved);
  FetchAtStartUp<GetDailyLimits_Request>(world);
  DefineManager<NewDayController>(world);
});

}  // namespace Zal
