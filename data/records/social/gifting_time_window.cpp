/*
 * Works out when a weekly window opens and closes, as local times in the current week. Everything
 * starts from Now(), which is the server's time turned into local time and shifted by Ahead().
 * From it come the Sunday-based week, then a day of that week, then an hour of that day. A shift
 * therefore moves the current time and the week together, for all windows of the thread.
 */
#include "data/records/social/gifting_time_window.h"

#include "data/framework/running_game.h"

namespace Zal {

using Orvex::DateTime;
using Orvex::TimeSpan;

EnumerationNames NamesOf(SocialGiftDateType) {
  static constexpr auto NAMES =
      NumberedNames("Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "None");
  return NAMES;
}

void GiftingTimeWindow::Describe(Fields& fields) {
  fields("sd", StartDate);
  fields("st", StartTime);
  fields("ed", EndDate);
  fields("et", EndTime);
}

namespace {

DateTime Now() {
  return DateTime::FromUnixMilliseconds(RunningGame::Current().ServerTime()).ToLocal() +
         GiftingTimeWindow::Ahead();
}

DateTime TimeThisWeek(SocialGiftDateType day, int32_t hour) {
  const int32_t dayOfWeek = GiftingTimeWindow::GetDayOfWeekFromDateType(day);
  return GiftingTimeWindow::GetTargetDayOfThisWeek(dayOfWeek) + TimeSpan::FromHours(hour);
}

}  // namespace

TimeSpan& GiftingTimeWindow::Ahead() {
  thread_local TimeSpan ahead;
  return ahead;
}

// The start belongs to the window and the end doesn't. Without the check for None, that day would
// count as Sunday, since GetDayOfWeekFromDateType() turns it into 0.
bool GiftingTimeWindow::PassWeeklyGiftTimeWindowCheck() const {
  if (StartDate == SocialGiftDateType::None || EndDate == SocialGiftDateType::None) return false;
  const DateTime now = Now();
  return GetCurrentWeekStartTime() <= now && now < GetCurrentWeekEndTime();
}

DateTime GiftingTimeWindow::GetCurrentWeekStartTime() const { return TimeThisWeek(StartDate, StartTime); }

DateTime GiftingTimeWindow::GetCurrentWeekEndTime() const { return TimeThisWeek(EndDate, EndTime); }

DateTime GiftingTimeWindow::GetNextAdmissibleTimeInLocal() const {
  return GetCurrentWeekStartTime() + TimeSpan::FromDays(DAYS_IN_A_WEEK);
}

int64_t GiftingTimeWindow::SecondsUntilNext(int32_t hour) const {
  // At exactly this hour the answer is a whole week, not 0.
  const DateTime now = Now(), thisWeek = TimeThisWeek(StartDate, hour);
  const DateTime next = thisWeek > now ? thisWeek : thisWeek + TimeSpan::FromDays(DAYS_IN_A_WEEK);
  return int64_t((next.ToUniversal() - now.ToUniversal()).TotalSeconds());  // some days have 23 or 25 hours
}

// Goes back or forward from today: on Wednesday the 7th (3), Thursday (4) is 7 + 1, the 8th, and
// Sunday (0) is 7 - 3, the 4th.
DateTime GiftingTimeWindow::GetTargetDayOfThisWeek(int32_t dayOfWeek) {
  const DateTime today = Now().Date();
  return today + TimeSpan::FromDays(dayOfWeek - today.DayOfWeek());
}

int32_t GiftingTimeWindow::GetDayOfWeekFromDateType(SocialGiftDateType type) {
  return type == SocialGiftDateType::None ? 0 : static_cast<int32_t>(type);
}

std::string GiftingTimeWindow::GetStringFromDayOfWeek(int32_t dayOfWeek) {
  static constexpr std::string_view DAYS[] = {"SUNDAY",   "MONDAY", "TUESDAY", "WEDNESDAY",
                                              "THURSDAY", "FRIDAY", "SATURDAY"};
  // Numbers outside 0 to 6 give "MONDAY".
  const bool isDay = dayOfWeek >= 0 && dayOfWeek < DAYS_IN_A_WEEK;
  return std::string(DAYS[isDay ? dayOfWeek : 1]);
}

}  // namespace Zal
