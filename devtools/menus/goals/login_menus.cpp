// The gifts of the day, and the login calendars.
#include <algorithm>

#include "base/values/time.h"
#include "commands/daily_login/daily_login_messages.h"
#include "commands/login_calendar/login_calendar_messages.h"
#include "core/util/localize.h"
#include "devtools/menus/game/daily_reset_manager.h"
#include "devtools/menus/goals/goal_entries.h"
#include "devtools/menus/goals/goal_menus.h"
#include "engine/core/contains.h"
#include "events/debug_menu_events.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/live_events/live_events.h"
#include "features/login_calendar/login_calendar_manager.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/notifications/reminders.h"

namespace Zal {

namespace {

// --- Gifts of the day: what is chosen is sent by "Activate"

struct ChosenDay {
  int64_t GridDay = 1, MissedDays = 0;
  std::optional<int64_t> TotalLogins;
  bool ResetsBigGifts = false;
};

void Send(const ChosenDay& day) {
  GetDailyLoginDailyReset_Request request;
  request.IsCheatActive = true;
  request.CheatGridDay = day.GridDay;
  request.CheatMissedDays = day.MissedDays;
  request.CheatTotalLogins = day.TotalLogins.value_or(DailyLoginManager::Save().TotalDailyLoginCount);
  request.CheatResetsBigGifts = day.ResetsBigGifts;
  SendCheat(request).Forget();
}

// --- Calendars: each change is sent with all that the player has

using Calendar = Ptr<LoginCalendarEvent>;
using Change = std::function<void(CheatModifyLoginCalendarSave_Request&)>;

struct ChosenCalendar {
  std::string TrackingId;
};

// How many had passed at that time. A part of one counts as a whole.
int32_t TimeFrameAt(const LoginCalendarEvent& calendar, int64_t time) {
  const int64_t length = std::max<int64_t>(GetTimeFrameLength(calendar), 1);
  return int32_t((time - calendar.Actual.UtcBeginAt.ToUnixMilliseconds() + length - 1) / length);
}

void Modify(const Calendar& calendar, const Change& change) {
  const auto* const found = LoginCalendarManager::Save().Find(*calendar);
  const CalendarProgress progress = found ? *found : CalendarProgress();
  CheatModifyLoginCalendarSave_Request request;
  request.EventId = calendar->TrackingId;
  request.LoginCount = progress.LoginCount;
  request.LoginTimeFrame = found ? TimeFrameAt(*calendar, progress.LastLoginTimestamp) : 0;
  request.HighestUnlockedSegmentIndex = progress.HighestUnlockedSegmentIndex;
  request.UncollectedSegmentIndexes = progress.UncollectedSegmentIndexes;
  change(request);
  SendCheat(request).Forget();
}

void ListFigures(DebugMenu& menu, const Calendar& calendar, const CalendarProgress& progress) {
  const auto add = [&](const char* label, int32_t CheatModifyLoginCalendarSave_Request::* figure,
                       int32_t present, int32_t least) {
    menu.Number(label, present, [=](int64_t wanted) {
      Modify(calendar, [=](auto& request) { request.*figure = int32_t(std::max<int64_t>(wanted, least)); });
    });
  };
  using Request = CheatModifyLoginCalendarSave_Request;
  add("Logins", &Request::LoginCount, progress.LoginCount, 0);
  add("Last time frame", &Request::LoginTimeFrame, TimeFrameAt(*calendar, progress.LastLoginTimestamp), 0);
  menu.Value("It ended", Orvex::DateTime::FromUnixMilliseconds(progress.LastLoginTimestamp).ToText());
  add("Highest open segment", &Request::HighestUnlockedSegmentIndex, progress.HighestUnlockedSegmentIndex,
      -1);
}

void OpenNext(CheatModifyLoginCalendarSave_Request& request) {
  request.LoginCount = 0;
  request.UncollectedSegmentIndexes.push_back(++request.HighestUnlockedSegmentIndex);
}

void ListShortcuts(DebugMenu& menu, const Calendar& calendar) {
  const auto last = int32_t(GetSegmentCount(*calendar)) - 1;
  menu.Buttons({{"Next reward", [=] { Modify(calendar, &OpenNext); }},
                {"Complete",
                 [=] {
                   Modify(calendar, [=](auto& request) {
                     const int64_t end = calendar->Actual.UtcEndAt.ToUnixMilliseconds();
                     request.LoginCount = 0;
                     request.LoginTimeFrame = TimeFrameAt(*calendar, end);
                     request.HighestUnlockedSegmentIndex = last;
                     request.UncollectedSegmentIndexes.clear();
                   });
                 }},
                {"Restart",
                 [=] {
                   Modify(calendar, [](auto& request) {
                     request.LoginCount = request.LoginTimeFrame = 0;
                     request.HighestUnlockedSegmentIndex = -1;
                     request.UncollectedSegmentIndexes.clear();
                   });
                 }},
                {"Collect none", [=] {
                   Modify(calendar, [](auto& request) {
                     request.UncollectedSegmentIndexes.clear();
                     for (int32_t i = 0; i <= request.HighestUnlockedSegmentIndex; i++)
                       request.UncollectedSegmentIndexes.push_back(i);
                   });
                 }}});
}

void ListSegments(DebugMenu& menu, const Calendar& calendar, const CalendarProgress& progress) {
  for (int32_t i = 0; i <= progress.HighestUnlockedSegmentIndex; i++) {
    const bool isCollected = !Engine::Contains(progress.UncollectedSegmentIndexes, i);
    menu.Switch("Collected " + std::to_string(i), isCollected, [=](bool isOn) {
      Modify(calendar, [=](auto& request) {
        std::erase(request.UncollectedSegmentIndexes, i);
        if (!isOn) request.UncollectedSegmentIndexes.push_back(i);
      });
    });
  }
}

void ListCalendar(DebugMenu& menu, const Calendar& calendar) {
  menu.Value("Tracking id", calendar->TrackingId);
  menu.Value("Time frame",
             std::to_string(calendar->TimeframeLength) +
                 (calendar->TimeframeUnit == LoginCalendarEvent::TimeUnit::Days ? " days" : " hours"));
  menu.Value("Priority", std::to_string(calendar->Priority));
  const auto* const progress = LoginCalendarManager::Save().Find(*calendar);
  if (!progress) return menu.Value("Progress", "none");
  ListFigures(menu, calendar, *progress);
  ListShortcuts(menu, calendar);
  ListSegments(menu, calendar, *progress);
}

std::vector<DebugOption> CalendarOptions() {
  std::vector<DebugOption> options;
  for (const auto& calendar : LiveEvents<LoginCalendarEvent>::Running())
    options.push_back({Localize(calendar->NameLoc), calendar->TrackingId});
  return options;
}

}  // namespace

void ShowDailyLoginMenu(DebugMenu& menu) {
  ChosenDay& day = menu.Keep<ChosenDay>();
  menu.Value("Days collected", std::to_string(DailyLoginManager::Save().DailyLoginCountGrid));
  menu.Number("Grid day", day.GridDay, [&day](int64_t wanted) {
    day.GridDay = std::clamp<int64_t>(wanted, 1, DailyLoginSave::GRID_DAY_COUNT);
  });
  menu.Number("Missed days", day.MissedDays,
              [&day](int64_t wanted) { day.MissedDays = std::clamp<int64_t>(wanted, 0, 29); });
  menu.Number("Total logins", day.TotalLogins.value_or(DailyLoginManager::Save().TotalDailyLoginCount),
              [&day](int64_t wanted) { day.TotalLogins = std::max<int64_t>(wanted, 0); });
  menu.Switch("Reset big gifts", day.ResetsBigGifts, [&day](bool isOn) { day.ResetsBigGifts = isOn; });
  auto& reminders = Engine::World::Current().Get<Reminders>();
  menu.Switch("Fast reminders", reminders.AreHurried,
              [&reminders](bool isOn) { reminders.AreHurried = isOn; });
  menu.Buttons({{"Activate", [&day] { Send(day); }},
                {"Open gifts",
                 [] {
                   EventDelegate::FireClickCloseDebugMenu();
                   PopupDailyLogin::Open();
                 }},
                {"New day in 10 s", [] {
                   Cheat_DailyResetManager::Instance().SetRemainingTime(10);
                   Cheat_DailyResetManager::Instance().StartTimer();
                 }}});
}

void ShowLoginCalendarMenu(DebugMenu& menu) {
  ChosenCalendar& chosen = menu.Keep<ChosenCalendar>();
  const auto calendars = LiveEvents<LoginCalendarEvent>::Running();
  auto calendar = std::ranges::find(calendars, chosen.TrackingId, &LoginCalendarEvent::TrackingId);
  if (calendar == calendars.end()) calendar = calendars.begin();
  menu.Buttons({{"Count login", [] { SendCheat(UpdateLoginCalendarSave_Request()).Forget(); }},
                {"Open calendars",
                 [] {
                   EventDelegate::FireClickCloseDebugMenu();
                   PopupLoginCalendar::Open();
                 }},
                {"Let them open again", &LoginCalendarManager::ResetAutomaticFlow}});
  if (calendars.empty()) return menu.Value("Calendar", "none runs");
  menu.Choice("Calendar", Localize((*calendar)->NameLoc), &CalendarOptions,
              [&chosen](const std::string& id) { chosen.TrackingId = id; });
  ListCalendar(menu, *calendar);
}

}  // namespace Zal
