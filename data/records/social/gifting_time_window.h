// The part of each week in which weekly gifts are open, in the time zone of the player's device. A week begins on
// Sunday, and a window can't reach into the next one.
#pragma once
#include "base/values/time.h"
#include "data/records/record.h"

namespace Zal {

// The days have the numbers that dates give them.
enum class SocialGiftDateType { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, None };
EnumerationNames NamesOf(SocialGiftDateType);

struct GiftingTimeWindow : Record {
  static constexpr int32_t DAYS_IN_A_WEEK = 7;

  SocialGiftDateType StartDate = SocialGiftDateType::Sunday;
  int32_t StartTime = 0;  // the hour of the day
  SocialGiftDateType EndDate = SocialGiftDateType::Monday;
  int32_t EndTime = 0;

  // How far its time is ahead of the device's, for this thread: developers look at other days, and the server goes by
  // the player's time zone.
  static Orvex::TimeSpan& Ahead();

  // Never without both days.
  bool PassWeeklyGiftTimeWindowCheck() const;
  Orvex::DateTime GetCurrentWeekStartTime() const;
  Orvex::DateTime GetCurrentWeekEndTime() const;
  // When the window opens next week.
  Orvex::DateTime GetNextAdmissibleTimeInLocal() const;

  // Until this hour of the day on which the window opens, this week or the next.
  int64_t SecondsUntilNext(int32_t hour) const;

  // The beginning of a day of this week.
  static Orvex::DateTime GetTargetDayOfThisWeek(int32_t dayOfWeek);
  static int32_t GetDayOfWeekFromDateType(SocialGiftDateType type);
  // "SUNDAY" and so on.
  static std::string GetStringFromDayOfWeek(int32_t dayOfWeek);

  void Describe(Fields& fields) override;
};

}  // namespace Zal
