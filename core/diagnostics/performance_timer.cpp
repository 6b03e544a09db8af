#include "core/diagnostics/performance_timer.h"

#include <vector>

#include "base/support/monotonic_time.h"
#include "base/values/dictionary.h"
#include "base/values/text.h"
#include "events/analytics_events.h"

namespace Zal {

namespace {

const LogLayer& Logger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.Performance");
  return logger;
}

struct TimerSegment {
  std::string Name;
  Orvex::MonotonicTime Start;
};
std::vector<TimerSegment> Stack;
Orvex::Dictionary<std::string, int64_t> Reports;

}  // namespace

void PerformanceTimer::Push(const std::string& timerName, const LogLayer& logger) {
  const std::string name = Orvex::Replace(timerName, "`1", "");
  for (const TimerSegment& segment : Stack) {
    if (segment.Name == name) Logger().LogWarning("Timer named " + name + " already registered");
  }
  Stack.push_back({name, Orvex::MonotonicTime::Now()});
  logger.LogTrace("TimerPushed - \"" + name + "\".");
}

void PerformanceTimer::Pop(const LogLayer& logger) {
  if (Stack.empty()) {
    Logger().LogWarning("Popping empty Timer stack!");
    return;
  }
  const TimerSegment segment = Stack.back();
  Stack.pop_back();
  const auto milliseconds = int64_t((Orvex::MonotonicTime::Now() - segment.Start).TotalMilliseconds());
  logger.LogDebug(Orvex::Format("TimerPopped - \"{0}\" in {1} ms", segment.Name, milliseconds));
  Reports.Add(segment.Name, milliseconds);
}

void PerformanceTimer::Report(const LogLayer& logger) {
  if (Reports.empty()) return;
  std::string text = "TimerReport:\n";
  EventDelegate::Properties properties;
  for (const auto& [name, milliseconds] : Reports) {
    text += Orvex::Format("{0}\t{1}\n", name, milliseconds);
    properties[name] = milliseconds;
  }
  logger.LogDebug(text);
  EventDelegate::FireDebugInfo(properties, "PerformanceTimer");
  Reports.clear();
}

}  // namespace Zal
