// What a player has had today of advertisements, victories and finds on the map. A new day, in universal time, begins with
// nothing.
#pragma once
#include "backend/framework/account.h"
#include "commands/new_day/daily_limits.h"

namespace Backend {

// A deed: he plays on a new day.
struct DayBegun {};

struct DailyLimits {
  static constexpr const char* KIND = "daily-limits";
  void Describe(Engine::Fields& fields) { fields("today", Today); }

  // In milliseconds since 1970. The first question of a day is the deed DayBegun.
  static Zal::DailyLimitsSave& Of(Account& player, int64_t now);

  Zal::DailyLimitsSave Today;
};

}  // namespace Backend
