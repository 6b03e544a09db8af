// Units of time, converted in whole numbers.
#pragma once
#include <cstdint>

namespace Zal {

struct TimeUnit {
  enum Enum : int32_t { Week, Day, Hour, Minute, Second, Millisecond };

  // The remainder is dropped.
  static int64_t ConvertTime(Enum sourceUnit, int64_t value, Enum destinationUnit);
  // An unknown unit counts as milliseconds.
  static int64_t ConvertionRatioToMs(Enum unit);
  // What a phase's timer shows for it: whole seconds, begun ones counted, in milliseconds.
  static int64_t CalculateVisibleTotalTime(int64_t startTime, int64_t endTime);
};

}  // namespace Zal
