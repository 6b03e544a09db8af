#include <gtest/gtest.h>

#include "core/diagnostics/app_focus_monitor.h"
#include "core/diagnostics/performance_timer.h"
#include "engine/scene/world.h"
#include "events/analytics_events.h"

namespace Zal {
namespace {

TEST(PerformanceTimerTest, ReportsEachNameOnce) {
  Engine::World world;
  std::string warnings;
  size_t reported = 0;
  Engine::Listeners listeners;
  listeners.Add(LogHandler::OnLogWarning,
                [&](const std::string&, const std::string& text) { warnings += text + ";"; });
  listeners.Add(EventDelegate::OnDebugInfo, [&](const EventDelegate::Properties& properties,
                                                const std::string&) { reported += properties.size(); });
  const LogLayer& logger = LogHandler::GetLogger("Test");

  PerformanceTimer::PushTimer("off", logger);
  PerformanceTimer::IsEnabled = true;
  PerformanceTimer::PushTimer("Load`1", logger);
  PerformanceTimer::PushTimer("Load", logger);
  for (int i = 0; i < 3; i++) PerformanceTimer::PopTimer(logger);
  EXPECT_EQ(warnings, "Timer named Load already registered;Popping empty Timer stack!;");
  PerformanceTimer::FlushReport(logger);
  PerformanceTimer::FlushReport(logger);
  PerformanceTimer::IsEnabled = false;
  EXPECT_EQ(reported, 1u);
}

TEST(AppFocusMonitorTest, PassesFocusAndPauseOn) {
  Engine::World world;
  world.AddObject("monitor").Add<AppFocusMonitor>();
  std::string heard;
  EventDelegate::ApplicationFocusChangedEvent.Add([&](bool state) { heard += state ? "F" : "f"; });
  EventDelegate::ApplicationPauseChangedEvent.Add([&](bool state) { heard += state ? "P" : "p"; });
  world.SetFocus(false);
  world.SetPaused(true);
  world.SetPaused(false);
  world.SetFocus(true);
  EXPECT_EQ(heard, "fPpF");
}

}  // namespace
}  // namespace Zal
