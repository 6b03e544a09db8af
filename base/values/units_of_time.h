// Lengths of time as plain numbers, in seconds and in milliseconds (MS): the server and the authored data count in
// both.
#pragma once
#include <cstdint>

namespace Orvex {

constexpr int64_t SECONDS_PER_MINUTE = 60;
constexpr int64_t SECONDS_PER_HOUR = 60 * SECONDS_PER_MINUTE;
constexpr int64_t SECONDS_PER_DAY = 24 * SECONDS_PER_HOUR;
constexpr int64_t SECONDS_PER_WEEK = 7 * SECONDS_PER_DAY;

constexpr int64_t MS_PER_SECOND = 1000;
constexpr int64_t MS_PER_MINUTE = SECONDS_PER_MINUTE * MS_PER_SECOND;
constexpr int64_t MS_PER_HOUR = SECONDS_PER_HOUR * MS_PER_SECOND;
constexpr int64_t MS_PER_DAY = SECONDS_PER_DAY * MS_PER_SECOND;
constexpr int64_t MS_PER_WEEK = SECONDS_PER_WEEK * MS_PER_SECOND;

}  // namespace Orvex
