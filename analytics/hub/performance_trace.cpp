/*
 * Keeps the running spans by name. Start opens one at the monitoring service, and Stop or Cancel
 * takes it out of the map before ending it, so repeated calls find nothing.
 */
#include "analytics/hub/performance_trace.h"

#include "base/values/text.h"
#include "core/developers/debug_options.h"
#include "data/framework/running_game.h"
#include "net/monitoring/monitoring_service.h"

namespace Zal {

namespace {

void SetAll(Orvex::ISpan& span, const PerformanceTrace::Attributes& attributes) {
  for (const auto& [name, value] : attributes) span.SetAttribute(name, Orvex::AttributeValue(value));
}

}  // namespace

void PerformanceTrace::Start(const std::string& source, const std::string& name,
                             const Attributes& attributes) {
  // Comes first, so that two spans of one name don't overlap and the map's entry isn't overwritten
  // while its span runs.
  Stop(name);
  PerformanceTrace& self = Instance();
  if (!self._monitoring) return;
  const auto span = self._monitoring->GetTracer(source)->Start(name);
  SetAll(*span, attributes);
  self._running[name] = span;
}

void PerformanceTrace::Stop(const std::string& name, const Attributes& attributes) {
  const auto ended = Instance()._running.extract(name);
  if (ended.empty()) return;
  SetAll(*ended.mapped(), attributes);
  ended.mapped()->Stop();
}

void PerformanceTrace::Cancel(const std::string& name) {
  const auto ended = Instance()._running.extract(name);
  if (!ended.empty()) ended.mapped()->Cancel();
}

auto PerformanceTrace::Player() -> Attributes {
  const RunningGame& game = RunningGame::Current();
  // The tutorial's state is turned round: "in_ftue" is True until it is complete.
  return {{"level", std::to_string(game.PlayerLevel())},
          {"in_ftue", Orvex::ToText(!game.IsTutorialComplete())}};
}

auto PerformanceTrace::Cheat() -> Attributes::value_type {
  return {"cheat", Orvex::ToText(DebugOptions::IsCheatEnabled())};
}

void PerformanceTrace::ReportTo(const Engine::Ptr<OrvexNet::MonitoringService>& monitoring) {
  // Running spans outlast a change to another service. Without any they are let go, and a later
  // Stop of their names does nothing.
  _monitoring = monitoring;
  if (!monitoring) _running.clear();
}

}  // namespace Zal
