// Mirrors spans into the platform's performance-trace service: HTTP spans as HTTP metrics, all others as
// traces. Any thread.
#pragma once
#include <mutex>
#include <unordered_map>

#include "base/support/telemetry/span.h"

namespace OrvexNet {

class IFirebaseTrace {
 public:
  virtual ~IFirebaseTrace() = default;
  virtual void Start() = 0;
  virtual void Stop() = 0;
  virtual void SetAttribute(const std::string& key, const std::string& value) = 0;
  virtual void SetMetric(const std::string& key, int32_t value) = 0;
};

// A size of -1 isn't known.
class IFirebaseHttpTrace {
 public:
  virtual ~IFirebaseHttpTrace() = default;
  virtual void Start(int64_t payloadSize) = 0;
  virtual void Stop(const std::string& contentType, int32_t statusCode, int64_t payloadSize) = 0;
  virtual void SetAttribute(const std::string& key, const std::string& value) = 0;
};

class IFirebaseTraceFactory {
 public:
  virtual ~IFirebaseTraceFactory() = default;
  virtual Engine::Ptr<IFirebaseTrace> MakeTrace(const std::string& name) = 0;
  virtual Engine::Ptr<IFirebaseHttpTrace> MakeHttpTrace(const std::string& url,
                                                        const std::string& method) = 0;
};

// For platforms without such a service.
class NoOpTraceFactory : public IFirebaseTraceFactory {
 public:
  Engine::Ptr<IFirebaseTrace> MakeTrace(const std::string& name) override;
  Engine::Ptr<IFirebaseHttpTrace> MakeHttpTrace(const std::string& url, const std::string& method) override;
};

class FirebaseListener : public Orvex::ISpanListener {
 public:
  explicit FirebaseListener(Engine::Ptr<IFirebaseTraceFactory> factory);
  void Start(const Orvex::ISpanReader& span) override;
  void Stop(const Orvex::ISpanReader& span) override;

 private:
  // Those that run, by span id.
  template <class Trace>
  using Traces = std::unordered_map<int32_t, Engine::Ptr<Trace>>;

  template <class Trace, class Begin>
  void Start(Traces<Trace>& traces, int32_t spanId, const Engine::Ptr<Trace>& trace, Begin begin);
  template <class Trace>
  Engine::Ptr<Trace> Take(Traces<Trace>& traces, int32_t spanId);

  const Engine::Ptr<IFirebaseTraceFactory> _traceFactory;
  std::mutex _lock;
  Traces<IFirebaseTrace> _traces;
  Traces<IFirebaseHttpTrace> _httpTraces;
};

}  // namespace OrvexNet
