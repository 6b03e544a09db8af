#include "core/setup/setup.h"

#include <algorithm>
#include <utility>

#include "analytics/hub/analytics_utilities.h"
#include "base/values/units_of_time.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "data/framework/running_game.h"
#include "events/live_event_events.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::SECONDS_PER_DAY;
using Orvex::SECONDS_PER_MINUTE;

namespace {

void TakeOver(const GetDailyLoginSave_Response& answer) { DailyLoginManager::Replace(answer.Save); }

void TakeOver(const GetDailyLoginDailyReset_Response& answer) {
  if (answer.Save) DailyLoginManager::Replace(*answer.Save);
}

// It is shown over the calendar, where he collects it.
void TakeOver(const DailyLoginReward_Response& answer) {
  if (answer.Save) {
    DailyLoginManager::Replace(*answer.Save);
    const bool isVip = RunningGame::Current().HasActiveSubscription();
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::DailyLoginCollect,
                                 {{"days_collected", answer.Save->TotalGridDaysCollected},
                                  {"big_gifts_collected", answer.Save->CollectedBigGifts(isVip)},
                                  {"grid_resets", answer.Save->TotalGridResets}});
    EventDelegate::FireDailyLoginTrackingEvent(answer.Save->TotalGridDaysCollected,
                                               answer.Save->CollectedBigGifts(isVip),
                                               answer.Save->TotalGridResets);
  }
  Collect(answer, {.WhenDone = &PopupAcceptPushNotifications::AskAgain});
  EventDelegate::FireDailyLoginRewardRetrieved(answer);
}

// At the time of day at which he plays, once the next gift is there.
std::optional<int64_t> SecondsUntilNextGift() {
  if (!DailyLoginManager::IsOpen()) return std::nullopt;
  constexpr int64_t ALMOST_A_DAY = SECONDS_PER_DAY - 20 * SECONDS_PER_MINUTE;
  const int64_t now = NetworkTimer::GetServerTime();
  return std::max(ALMOST_A_DAY, (DailyLoginSave::GetDailyReset(now) - now) / 1000 + SECONDS_PER_DAY);
}

// Big gifts come before those of the grid.
std::string TextKeyOfNextGift() {
  const DailyLoginSave& save = DailyLoginManager::Save();
  const bool isVip = RunningGame::Current().HasActiveSubscription();
  for (const auto& gift : save.BigGiftsAhead(isVip))
    if (gift->LoginRequirement == save.TotalDailyLoginCount + 1) return gift->NotificationLocId;
  const auto grid = save.Grid();
  if (!grid) return "";
  const auto& rewards = grid->GetRewards(isVip);
  // After its last day, the grid begins anew.
  const bool isLastDay =
      DailyLoginSave::GetDailyReset(NetworkTimer::GetServerTime()) + MS_PER_DAY >= save.GridEnd();
  const size_t day = isLastDay ? 0 : size_t(save.DailyLoginCountGrid);
  const auto next = day < rewards.size() ? rewards[day].GetNoWarning() : nullptr;
  return next ? next->NotificationLocId : "";
}

}  // namespace

const Setup DAILY_LOGIN([](Engine::World& world) {
  DefineCommand<GetDailyLoginSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDailyLoginSave_Request>(world, &EventDelegate::FireDailyLoginSaveRetrieved);
  DefineCommand<GetDailyLoginDailyReset_Request>(world, &TakeOver);
  RaiseWithAnswers<GetDailyLoginDailyReset_Request>(world, &EventDelegate::FireDailyLoginDailyResetRetrieved);
  DefineCommand<DailyLoginReward_Request>(world, &TakeOver,
                                          {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  FetchAtStartUp<GetDailyLoginSave_Request>(world, StartUpSave::MayFail);
  DefineManager<DailyLoginManager>(world);
  DefineReminder(
      world, {NotificationId::DailyLogin, &SecondsUntilNextGift, &PopupDailyLogin::Open, &TextKeyOfNextGift});
  DefinePopup<PopupDailyLogin>(world);
  DefineMapButton(world, MapButtonPlace::Gift,
                  {.TextKey = "IDS_DAILYLOGIN_BUTTON",
                   .Badges = {CallToActionId::DailyGift},
                   .Open = &PopupDailyLogin::Open,
                   .IsThere = &DailyLoginManager::IsOpen});
});

}  // namespace Zal
