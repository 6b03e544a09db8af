#include "session/time/time_unit.h"

#include <cmath>

#include "base/values/numbers.h"

namespace Zal {

int64_t TimeUnit::ConvertionRatioToMs(Enum unit) {
  switch (unit) {
    case Week:
      return 604'800'000;
    case Day:
      return 86'400'000;
    case Hour:
      return 3'600'000;
    case Minute:
      return 60'000;
    case Second:
      return 1000;
    default:
      return 1;
  }
}

int64_t TimeUnit::ConvertTime(Enum sourceUnit, int64_t value, Enum destinationUnit) {
  if (sourceUnit == destinationUnit) return value;
  return Orvex::MultiplyWrapping(value, ConvertionRatioToMs(sourceUnit)) /
         ConvertionRatioToMs(destinationUnit);
}

int64_t TimeUnit::CalculateVisibleTotalTime(int64_t startTime, int64_t endTime) {
  const int64_t tenths = (endTime - startTime) / 100 * 100;
  return int64_t(std::ceil(float(tenths) / 1000.0f)) * 1000;
}

}  // namespace Zal
