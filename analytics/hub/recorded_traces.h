// For tests: what the listeners of a monitored client hear (analytics/hub/performance_trace.h).
//
//   const RecordedTraces traces;
//   EXPECT_THAT(traces.Ended(), ElementsAre("Map.LoadMap gamemode=Main level=1 in_ftue=True success=True"));
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "analytics/hub/performance_trace.h"
#include "base/json/json_value.h"
#include "net/monitoring/monitoring_service.h"
#include "net/runtime/configuration.h"

namespace Zal {

class RecordedTraces {
 public:
  RecordedTraces();
  ~RecordedTraces();
  RecordedTraces(const RecordedTraces&) = delete;
  RecordedTraces& operator=(const RecordedTraces&) = delete;

  // Each with its attributes, in the order in which they were set. Cancelled ones end in "cancelled".
  std::vector<std::string> Ended() const;

 private:
  struct Listeners;
  const std::shared_ptr<Listeners> _listeners;
};

struct RecordedTraces::Listeners : OrvexNet::IMonitoringConfiguration {
  struct Listener : Orvex::ISpanListener {
    void Start(const Orvex::ISpanReader&) override {}
    void Stop(const Orvex::ISpanReader& span) override {
      std::string text = span.Name();
      const auto attributes = span.Attributes().NewestFirst();
      for (auto attribute = attributes.rbegin(); attribute != attributes.rend(); ++attribute) {
        if (attribute->first == Orvex::SpanAttributes::InstrumentationLibrary()) continue;
        text += " " + attribute->first.Value + "=" + std::get<std::string>(attribute->second);
      }
      Ended.push_back(text + (span.IsCanceled() ? " cancelled" : ""));
    }
    std::vector<std::string> Ended;
  };

  std::vector<Engine::Ptr<Orvex::ISpanListener>> MakeListeners() override { return {All}; }
  const Engine::Ptr<Listener> All = Engine::New<Listener>();
};

inline RecordedTraces::RecordedTraces() : _listeners(std::make_shared<Listeners>()) {
  const auto settings = Engine::New<OrvexNet::Configuration>(Orvex::JsonValue::Object());
  PerformanceTrace::Instance().ReportTo(Engine::New<OrvexNet::MonitoringService>(
      settings, Engine::Ptr<OrvexNet::IMonitoringConfiguration>(_listeners)));
}

inline RecordedTraces::~RecordedTraces() { PerformanceTrace::Instance().ReportTo(nullptr); }

inline std::vector<std::string> RecordedTraces::Ended() const { return _listeners->All->Ended; }

}  // namespace Zal
