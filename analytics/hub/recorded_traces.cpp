#include "analytics/hub/recorded_traces.h"

#include "analytics/hub/performance_trace.h"
#include "base/json/json_value.h"
#include "net/monitoring/monitoring_service.h"
#include "net/runtime/configuration.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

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

  std::vector<Ptr<Orvex::ISpanListener>> MakeListeners() override { return {All}; }
  const Ptr<Listener> All = New<Listener>();
};

RecordedTraces::RecordedTraces() : _listeners(std::make_shared<Listeners>()) {
  const auto settings = New<OrvexNet::Configuration>(Orvex::JsonValue::Object());
  PerformanceTrace::Instance().ReportTo(
      New<OrvexNet::MonitoringService>(settings, Ptr<OrvexNet::IMonitoringConfiguration>(_listeners)));
}

RecordedTraces::~RecordedTraces() { PerformanceTrace::Instance().ReportTo(nullptr); }

std::vector<std::string> RecordedTraces::Ended() const { return _listeners->All->Ended; }

}  // namespace Zal
