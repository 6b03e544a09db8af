#include "session/time/time_util.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "net/runtime/framework.h"
#include "net/runtime/session_information.h"

namespace Zal {

int64_t TimeUtil::GetCurrentTime() {
  return NetworkTimer::IsServerTimeAvailable() ? NetworkTimer::GetServerTime() : 0;
}

int64_t TimeUtil::GetTimeAtLastLogin() {
  const Engine::Ptr<OrvexNet::SessionInformation> session =
      OrvexNet::Initializer::CurrentFramework() ? OrvexNet::Provider::Resolve<OrvexNet::SessionInformation>()
                                                : nullptr;
  if (session && session->LastLoginDate()) return *session->LastLoginDate();
  const int64_t now = GetCurrentTime();
  LogWrapper::LogErrorFormat(
      "TimeUtil.GetTimeAtLastLogin - Failed to get LastLoginDate because {0}, will return current time ({1}) "
      "as a fallback",
      session ? "sessionInfo.LastLoginDate is null" : "sessionInfo is null", now);
  return now;
}

Orvex::DateTime TimeUtil::TimestampToDateTime(int64_t timestamp, bool localTime) {
  const auto date = Orvex::DateTime::FromUnixMilliseconds(timestamp);
  return localTime ? date.ToLocal() : date;
}

bool TimeUtil::IsSameDay(int64_t last, int64_t next, bool localTime) {
  return TimestampToDateTime(last, localTime).Date() == TimestampToDateTime(next, localTime).Date();
}

int64_t TimeUtil::GetLastEndOfDay(int64_t timestamp) {
  const int64_t hours = timestamp / HourInMs;
  return HourInMs * (hours - (hours - 5) % 24);
}

std::string TimeUtil::GetStringTime(int32_t time) { return (time > 9 ? "" : "0") + std::to_string(time); }

std::string TimeUtil::FormatTimestamp(int64_t time) {
  const auto span = Orvex::TimeSpan::FromSeconds(double(time) / 1000);
  const std::string hours = span.Hours() != 0 ? std::to_string(span.Hours()) + ":" : "";
  return hours + GetStringTime(span.Minutes()) + ":" + GetStringTime(span.Seconds());
}

std::string TimeUtil::GetTimerText(int32_t timeRemaining, TimeUnit::Enum unit) {
  if (unit < TimeUnit::Week || unit > TimeUnit::Millisecond) return GetFormatedString({});
  return GetFormatedString(
      Orvex::TimeSpan::FromMilliseconds(TimeUnit::ConvertTime(unit, timeRemaining, TimeUnit::Millisecond)));
}

std::string TimeUtil::GetFormatedString(Orvex::TimeSpan time, const char* padding) {
  const auto part = [padding](int32_t number, const char* unit) {
    return (number > 9 ? "" : padding) + std::to_string(number) + Localize(unit);
  };
  const auto text = [&](int32_t first, const char* firstUnit, int32_t second, const char* secondUnit) {
    return part(first, firstUnit) + " " + part(second, secondUnit);
  };
  if (time.Days() >= 1)
    return text(time.Days(), "IDS_TIMER_VALUE_DAY2", time.Hours(), "IDS_TIMER_VALUE_HOUR2");
  if (time.Hours() < 1)
    return text(time.Minutes(), "IDS_TIMER_VALUE_MINUTE2", time.Seconds(), "IDS_TIMER_VALUE_SECOND2");
  return text(time.Hours(), "IDS_TIMER_VALUE_HOUR2", time.Minutes(), "IDS_TIMER_VALUE_MINUTE2");
}

}  // namespace Zal
