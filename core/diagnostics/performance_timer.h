// Nested wall-clock timers for developers: what takes how long, told to the log and to the event hub. They
// cost one test each while they are switched off, as they are for players. Main thread only.
#pragma once
#include <string>

#include "core/logging/log_handler.h"

namespace Zal {

class PerformanceTimer {
 public:
  static inline bool IsEnabled = false;

  static void PushTimer(const std::string& timerName, const LogLayer& logger) {
    if (IsEnabled) Push(timerName, logger);
  }
  // Ends the innermost timer. The first time that a name takes between two reports is the one reported.
  static void PopTimer(const LogLayer& logger) {
    if (IsEnabled) Pop(logger);
  }
  static void FlushReport(const LogLayer& logger) {
    if (IsEnabled) Report(logger);
  }

 private:
  static void Push(const std::string& timerName, const LogLayer& logger);
  static void Pop(const LogLayer& logger);
  static void Report(const LogLayer& logger);
};

}  // namespace Zal
