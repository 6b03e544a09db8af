// The framework's way into telemetry: hands out the tracers that time its work. Without a listener they do
// nothing, so that nobody needs to ask whether the client is monitored. Any thread.
#pragma once
#include <map>
#include <mutex>
#include <vector>

#include "base/support/telemetry/tracer.h"
#include "engine/fields/fields.h"
#include "net/runtime/version.h"

namespace OrvexNet {

class Configuration;

// The application's choice of who listens. Without one nobody does.
class IMonitoringConfiguration {
 public:
  virtual ~IMonitoringConfiguration() = default;
  virtual std::vector<Engine::Ptr<Orvex::ISpanListener>> MakeListeners() = 0;
};

struct MonitoringConfiguration {
  static constexpr const char* SECTION = "Monitoring";
  void Describe(Engine::Fields& fields);

  int32_t MaxAttributes = 36;  // of one span
  // In seconds.
  int32_t SocketReportInterval = 60;
  int32_t ConnectionReportInterval = 60;
};

class MonitoringService : public Orvex::ITracer, public Orvex::ITracerProvider {
 public:
  // The listeners' choice may be none.
  MonitoringService(const Engine::Ptr<Configuration>& configuration,
                    const Engine::Ptr<IMonitoringConfiguration>& listeners);

  // The same one for the same name and version.
  Engine::Ptr<Orvex::ITracer> GetTracer(const std::string& name, const std::string& version = "");
  Engine::Ptr<Orvex::ITracer> CreateTracer(const std::string& name, const std::string& version,
                                           const Orvex::AttributeList& attributes = {}) override;
  // A span of no component in particular.
  Engine::Ptr<Orvex::ISpan> Create(const std::string& name,
                                   const Orvex::AttributeList& attributes = {}) override;

  // For the framework's own monitors.
  Engine::Ptr<Orvex::ITracer> FrameworkTracer() {
    return GetTracer("OrvexNet.Framework.Monitoring", FRAMEWORK_VERSION);
  }
  bool IsObserved() const { return _provider != Orvex::NoOpTracerProvider::Instance(); }
  const MonitoringConfiguration& Settings() const { return _settings; }

 private:
  const MonitoringConfiguration _settings;
  const Engine::Ptr<Orvex::ITracerProvider> _provider;
  const Engine::Ptr<Orvex::ITracer> _default;
  std::mutex _lock;
  std::map<std::pair<std::string, std::string>, Engine::Ptr<Orvex::ITracer>> _tracers;
};

}  // namespace OrvexNet
