#include "session/time/time_unit.h"

#include <cmath>

#include "base/values/numbers.h"
#include "base/values/units_of_time.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_MINUTE;
using Orvex::MS_PER_SECOND;
using Orvex::MS_PER_WEEK;

int64_t TimeUnit::ConvertionRatioToMs(Enum unit) {
  switch (unit) {
    case Week:
      return MS_PER_WEEK;
    case Day:
      return MS_PER_DAY;
    case Hour:
      return MS_PER_HOUR;
    case Minute:
      return MS_PER_MINUTE;
    case Second:
      return MS_PER_SECOND;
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
