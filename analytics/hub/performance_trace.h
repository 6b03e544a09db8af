// Times what players wait for, such as the start-up or a command to the game server, and tells it to whoever monitors
// the client (net/monitoring/monitoring_service.h):
//
//   PerformanceTrace::Start("MAP", "Map.LoadMap");
//   PerformanceTrace::Stop("Map.LoadMap", PerformanceTrace::Player());
//
// A trace is known by its name alone. Without a monitored client, and for a trace that doesn't run, nothing happens.
// Main thread.
#pragma once
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/support/telemetry/span.h"
#include "core/singleton/singleton.h"
#include "net/monitoring/forward.h"

namespace Zal {

class PerformanceTrace : public Singleton<PerformanceTrace> {
 public:
  using Attributes = std::vector<std::pair<std::string, std::string>>;

  // Ends an earlier one of the same name.
  static void Start(const std::string& source, const std::string& name, const Attributes& attributes = {});
  static void Stop(const std::string& name, const Attributes& attributes = {});
  // What it timed has failed: its time says nothing.
  static void Cancel(const std::string& name);

  // What many traces say of the player: "level" and "in_ftue".
  static Attributes Player();
  // Developers' clients may be slower, or quicker: "cheat".
  static Attributes::value_type Cheat();

  // None ends all traces.
  void ReportTo(const Engine::Ptr<OrvexNet::MonitoringService>& monitoring);

 private:
  Engine::Ptr<OrvexNet::MonitoringService> _monitoring;
  std::unordered_map<std::string, Engine::Ptr<Orvex::ISpan>> _running;
};

}  // namespace Zal
