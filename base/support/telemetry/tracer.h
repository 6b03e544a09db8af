// Makes the spans of one library, and tracers for all of them. Any thread.
#pragma once
#include "base/support/telemetry/span.h"

namespace Orvex {

using AttributeList = std::vector<AttributeCollection::Entry>;

class ITracer {
 public:
  virtual ~ITracer() = default;
  // A span that waits to be started. Throws ArgumentError for a name that monitoring can't take.
  virtual Engine::Ptr<ISpan> Create(const std::string& name, const AttributeList& attributes = {}) = 0;
  Engine::Ptr<ISpan> Start(const std::string& name, const AttributeList& attributes = {});
};

class ITracerProvider {
 public:
  virtual ~ITracerProvider() = default;
  // Every span of the tracer gets these attributes.
  virtual Engine::Ptr<ITracer> CreateTracer(const std::string& name, const std::string& version,
                                            const AttributeList& attributes = {}) = 0;
};

class TracerProvider : public ITracerProvider {
 public:
  TracerProvider(Engine::Ptr<ISpanListener> listener, int32_t maxAttributes);
  Engine::Ptr<ITracer> CreateTracer(const std::string& name, const std::string& version,
                                    const AttributeList& attributes = {}) override;

 private:
  const Engine::Ptr<ISpanListener> _listener;
  const int32_t _maxAttributes;
};

// For a client that nobody monitors: spans that do nothing.
class NoOpTracerProvider : public ITracerProvider {
 public:
  static const Engine::Ptr<ITracerProvider>& Instance();
  Engine::Ptr<ITracer> CreateTracer(const std::string& name, const std::string& version,
                                    const AttributeList& attributes = {}) override;
};

}  // namespace Orvex
