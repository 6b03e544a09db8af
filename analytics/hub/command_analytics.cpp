#include "analytics/hub/command_analytics.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/performance_trace.h"
#include "base/values/text.h"

namespace Zal {

namespace {
std::string TraceOf(const std::string& commandId) { return "SfcRequest.Call." + commandId; }
}  // namespace

void CommandAnalytics::OnCommandSent(const std::string& commandId, bool isRepeated) {
  PerformanceTrace::Start("NETWORK", TraceOf(commandId),
                          {{"critical", Orvex::ToText(isRepeated)}, PerformanceTrace::Cheat()});
}

void CommandAnalytics::OnCommandAnswered(const std::string& commandId) {
  PerformanceTrace::Stop(TraceOf(commandId));
}

void CommandAnalytics::Track(const ToTrackData& data) { AnalyticsUtilities::LogEventFromTrackData(data); }

}  // namespace Zal
