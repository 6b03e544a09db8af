#include "base/support/telemetry/tracer.h"

#include <atomic>
#include <cctype>

#include "base/values/text.h"

namespace Orvex {

namespace {

constexpr int32_t LONGEST_NAME = 100;

void CheckName(const std::string& name) {
  const auto reject = [&](std::string_view why) {
    throw Engine::ArgumentError(Format(why, name) + " (Parameter 'name')");
  };
  const auto atEnds = [&](int (*is)(int)) {
    return is(static_cast<uint8_t>(name.front())) || is(static_cast<uint8_t>(name.back()));
  };
  if (Trim(name).empty()) reject("Can't be null, empty or a whitespace.");
  if (Utf16Length(name) > LONGEST_NAME) reject("Span name \"{0}\" is too long.");
  if (atEnds(std::isspace)) reject("Span name \"{0}\" starts or ends with an invalid whitespace character.");
  if (atEnds(std::iscntrl)) reject("Span name \"{0}\" starts or ends with an invalid control character.");
  if (name.starts_with('_')) reject("Span name \"{0}\" starts with an underscore.");
}

class Tracer : public ITracer {
 public:
  Tracer(Engine::Ptr<ISpanListener> listener, int32_t maxAttributes, AttributeList attributes)
      : _listener(std::move(listener)), _maxAttributes(maxAttributes), _attributes(std::move(attributes)) {}

  Engine::Ptr<ISpan> Create(const std::string& name, const AttributeList& attributes) override {
    static std::atomic<int32_t> lastSpanId = 0;
    CheckName(name);
    const auto span = Engine::New<Span>(++lastSpanId & INT32_MAX, name, _maxAttributes, _listener);
    for (const auto& [key, value] : _attributes) span->SetAttribute(key, value);
    for (const auto& [key, value] : attributes) span->SetAttribute(key, value);
    return span;
  }

 private:
  const Engine::Ptr<ISpanListener> _listener;
  const int32_t _maxAttributes;
  const AttributeList _attributes;
};

class NoOpSpan : public ISpan {
  void Start() override {}
  void Stop() override {}
  void Cancel() override {}
  void SetAttribute(const AttributeKey&, const std::optional<AttributeValue>&) override {}
};

class NoOpTracer : public ITracer {
  Engine::Ptr<ISpan> Create(const std::string&, const AttributeList&) override {
    static const Engine::Ptr<ISpan> INSTANCE = Engine::New<NoOpSpan>();
    return INSTANCE;
  }
};

}  // namespace

Engine::Ptr<ISpan> ITracer::Start(const std::string& name, const AttributeList& attributes) {
  const Engine::Ptr<ISpan> span = Create(name, attributes);
  span->Start();
  return span;
}

TracerProvider::TracerProvider(Engine::Ptr<ISpanListener> listener, int32_t maxAttributes)
    : _listener(std::move(listener)), _maxAttributes(maxAttributes) {
  if (!_listener) throw Engine::ArgumentMissing("listener");
}

Engine::Ptr<ITracer> TracerProvider::CreateTracer(const std::string& name, const std::string& version,
                                                  const AttributeList& attributes) {
  AttributeList all;
  if (!Trim(name).empty() && !Trim(version).empty()) {
    all.emplace_back(SpanAttributes::InstrumentationLibrary(), name + ":" + version);
  }
  all.insert(all.end(), attributes.begin(), attributes.end());
  return Engine::New<Tracer>(_listener, _maxAttributes, std::move(all));
}

const Engine::Ptr<ITracerProvider>& NoOpTracerProvider::Instance() {
  static const Engine::Ptr<ITracerProvider> INSTANCE = Engine::New<NoOpTracerProvider>();
  return INSTANCE;
}

Engine::Ptr<ITracer> NoOpTracerProvider::CreateTracer(const std::string&, const std::string&,
                                                      const AttributeList&) {
  static const Engine::Ptr<ITracer> INSTANCE = Engine::New<NoOpTracer>();
  return INSTANCE;
}

}  // namespace Orvex
