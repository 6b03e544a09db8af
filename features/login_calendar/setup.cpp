#include "core/setup/setup.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/login_calendar/login_calendar_manager.h"
#include "features/login_calendar/login_calendar_state.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const UpdateLoginCalendarSave_Response& answer) {
  if (answer.Save) LoginCalendarManager::Replace(*answer.Save);
}

// What he has no room for is told once he has seen the rest.
void TakeOver(const ClaimLoginCalendarReward_Response& answer) {
  if (answer.Save) LoginCalendarManager::Replace(*answer.Save);
  Collect(answer, {.WhenDone = [kept = answer.OverflowSegmentIndexes] {
            LoginCalendarManager::Instance().TellOfOverflow(kept);
          }});
}

bool OpensWithNextLogin(const LoginCalendarEvent& calendar, const CalendarProgress& progress) {
  const auto next = size_t(progress.HighestUnlockedSegmentIndex + 1);
  if (next >= GetSegmentCount(calendar)) return false;
  const auto& segment = calendar.CalendarSegments->SegmentList[next];
  return segment && segment->LoginCount == progress.LoginCount + 1;
}

struct NextReward {
  // That of the calendar which ends first tells more, when several open at once.
  auto Order() const { return std::pair(SecondsLeft, End); }

  int64_t SecondsLeft;
  Orvex::DateTime End;
  Ptr<CalendarRewardObject> Reward;
};

// A little before the next login that opens a segment.
std::optional<NextReward> FindNextReward() {
  constexpr int64_t EARLIER = 20 * Orvex::SECONDS_PER_MINUTE;
  std::optional<NextReward> soonest;
  for (const auto& calendar : LoginCalendarManager::VisibleCalendars()) {
    const CalendarProgress* const progress = LoginCalendarManager::Save().Find(*calendar);
    if (!progress || !OpensWithNextLogin(*calendar, *progress)) continue;
    const int64_t left = (progress->LastLoginTimestamp - NetworkTimer::GetServerTime()) / 1000 - EARLIER;
    if (left <= 0) continue;
    const auto segment = size_t(progress->HighestUnlockedSegmentIndex + 1);
    // When this one ends, another begins, whose rewards nobody knows yet.
    const auto& reward = calendar->CalendarSegments->SegmentList[segment]->CalendarReward;
    const NextReward next{left, calendar->Actual.UtcEndAt,
                          progress->HasTimeForMore(*calendar) ? reward : nullptr};
    if (!soonest || next.Order() < soonest->Order()) soonest = next;
  }
  return soonest;
}

std::optional<int64_t> SecondsUntilNextReward() {
  const auto next = FindNextReward();
  return next ? std::optional(next->SecondsLeft) : std::nullopt;
}

std::string TextKeyOfNextReward() {
  const auto next = FindNextReward();
  if (!next || !next->Reward) return "";
  if (!next->Reward->NotificationLocId.empty()) return next->Reward->NotificationLocId;
  return next->Reward->HighValue ? "IDS_REMINDER_CALENDAR_SPECIAL" : "";
}

}  // namespace

const Setup LOGIN_CALENDAR([](Engine::World& world) {
  DefineCommand<UpdateLoginCalendarSave_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<ClaimLoginCalendarReward_Request>(world, &TakeOver,
                                                  {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  FetchAtStartUp<UpdateLoginCalendarSave_Request>(world, StartUpSave::MayFail);
  DefineManager<LoginCalendarManager>(world);
  DefineReminder(world, {NotificationId::LoginCalendar, &SecondsUntilNextReward, &PopupLoginCalendar::Open,
                         &TextKeyOfNextReward});
  DefineMainMenuStep<LoginCalendarState>(world);
  DefinePopup<PopupLoginCalendar>(world);
  DefineMapButton(world, MapButtonPlace::Calendar,
                  {.TextKey = "IDS_LOGINCALENDAR_BUTTON",
                   .Badges = {CallToActionId::LoginCalendar},
                   .Open = &PopupLoginCalendar::Open,
                   .IsThere = [] { return !LoginCalendarManager::VisibleCalendars().empty(); }});
});

}  // namespace Zal
