#include "net/monitoring/monitoring_service.h"

#include "base/values/text.h"
#include "net/runtime/configuration.h"

namespace OrvexNet {

using Engine::Ptr;
using Orvex::ITracer;

namespace {

Ptr<Orvex::ITracerProvider> MakeProvider(const Ptr<IMonitoringConfiguration>& configuration,
                                         int32_t maxAttributes) {
  std::vector<Ptr<Orvex::ISpanListener>> listeners;
  if (configuration) listeners = configuration->MakeListeners();
  if (listeners.empty()) return Orvex::NoOpTracerProvider::Instance();
  const Ptr<Orvex::ISpanListener> listener =
      listeners.size() == 1 ? listeners[0] : Engine::New<Orvex::AggregateListener>(listeners);
  return Engine::New<Orvex::TracerProvider>(listener, maxAttributes);
}

}  // namespace

void MonitoringConfiguration::Describe(Engine::Fields& fields) {
  fields("MaxAttributes", MaxAttributes, Engine::Optional{});
  fields("SocketReportInterval", SocketReportInterval, Engine::Optional{});
  fields("ConnectionReportInterval", ConnectionReportInterval, Engine::Optional{});
}

MonitoringService::MonitoringService(const Ptr<Configuration>& configuration,
                                     const Ptr<IMonitoringConfiguration>& listeners)
    : _settings(configuration->GetObjectOrDefault<MonitoringConfiguration>()),
      _provider(MakeProvider(listeners, _settings.MaxAttributes)),
      _default(_provider->CreateTracer("", "")) {}

Ptr<ITracer> MonitoringService::GetTracer(const std::string& name, const std::string& version) {
  const std::lock_guard lock(_lock);
  Ptr<ITracer>& tracer = _tracers[{name, version}];
  if (!tracer) tracer = CreateTracer(name, version);
  return tracer;
}

Ptr<ITracer> MonitoringService::CreateTracer(const std::string& name, const std::string& version,
                                             const Orvex::AttributeList& attributes) {
  if (Orvex::Trim(name).empty()) {
    throw Engine::ArgumentError("Can't be null, empty or whitespace. (Parameter 'name')");
  }
  return _provider->CreateTracer(name, version, attributes);
}

Ptr<Orvex::ISpan> MonitoringService::Create(const std::string& name, const Orvex::AttributeList& attributes) {
  return _default->Create(name, attributes);
}

}  // namespace OrvexNet
