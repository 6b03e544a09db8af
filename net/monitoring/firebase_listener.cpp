#include "net/monitoring/firebase_listener.h"

#include "base/values/text.h"
#include "net/monitoring/spans.h"

namespace OrvexNet {

using Engine::Ptr;
using Orvex::ISpanReader;

namespace {

class NoOpFirebaseTrace : public IFirebaseTrace {
  void Start() override {}
  void Stop() override {}
  void SetAttribute(const std::string&, const std::string&) override {}
  void SetMetric(const std::string&, int32_t) override {}
};

class NoOpFirebaseHttpTrace : public IFirebaseHttpTrace {
  void Start(int64_t) override {}
  void Stop(const std::string&, int32_t, int64_t) override {}
  void SetAttribute(const std::string&, const std::string&) override {}
};

std::string NameOf(const Orvex::AttributeKey& key) { return Orvex::Replace(key.Value, ".", "_"); }

std::string TextOf(const Orvex::AttributeValue& value) {
  return std::visit([](const auto& plain) { return Orvex::FormatArgument(plain).Text(); }, value);
}

void Report(const ISpanReader& span, IFirebaseTrace& trace) {
  for (const auto& [key, value] : span.Attributes().NewestFirst()) {
    if (key.Kind != MetricKey::KIND) {
      trace.SetAttribute(NameOf(key), TextOf(value));
    } else if (const auto* number = std::get_if<int32_t>(&value)) {
      trace.SetMetric(NameOf(key), *number);
    }
  }
  trace.Stop();
}

void Report(const ISpanReader& span, IFirebaseHttpTrace& trace) {
  for (const auto& [key, value] : span.Attributes().NewestFirst()) {
    if (key.Kind != HttpSpanAttributes::KIND) trace.SetAttribute(NameOf(key), TextOf(value));
  }
  trace.Stop(span.TryGetAttribute<std::string>(HttpSpanAttributes::ContentType).value_or(""),
             static_cast<int32_t>(span.TryGetAttribute<int64_t>(HttpSpanAttributes::StatusCode).value_or(0)),
             span.TryGetAttribute<int64_t>(HttpSpanAttributes::ResponseContentLength).value_or(-1));
}

// The service's troubles are no reason for the work that it watches to fail.
template <class Call>
bool Succeeds(Call call) {
  try {
    call();
    return true;
  } catch (...) {
    return false;
  }
}

}  // namespace

Ptr<IFirebaseTrace> NoOpTraceFactory::MakeTrace(const std::string&) {
  return Engine::New<NoOpFirebaseTrace>();
}
Ptr<IFirebaseHttpTrace> NoOpTraceFactory::MakeHttpTrace(const std::string&, const std::string&) {
  return Engine::New<NoOpFirebaseHttpTrace>();
}

FirebaseListener::FirebaseListener(Ptr<IFirebaseTraceFactory> factory) : _traceFactory(std::move(factory)) {
  if (!_traceFactory) throw Engine::ArgumentMissing("factory");
}

template <class Trace, class Begin>
void FirebaseListener::Start(Traces<Trace>& traces, int32_t spanId, const Ptr<Trace>& trace, Begin begin) {
  {
    const std::lock_guard lock(_lock);
    if (!traces.try_emplace(spanId, trace).second) return;
  }
  if (!Succeeds(begin)) Take(traces, spanId);
}

template <class Trace>
Ptr<Trace> FirebaseListener::Take(Traces<Trace>& traces, int32_t spanId) {
  const std::lock_guard lock(_lock);
  const auto trace = traces.extract(spanId);
  return trace ? trace.mapped() : nullptr;
}

void FirebaseListener::Start(const ISpanReader& span) {
  if (span.IsCompleted()) return;
  if (const auto url = span.TryGetAttribute<std::string>(HttpSpanAttributes::Url)) {
    const auto method = span.TryGetAttribute<std::string>(HttpSpanAttributes::Method);
    if (url->empty() || !method) return;
    const int64_t size = span.TryGetAttribute<int64_t>(HttpSpanAttributes::RequestContentLength).value_or(-1);
    const Ptr<IFirebaseHttpTrace> trace = _traceFactory->MakeHttpTrace(*url, *method);
    return Start(_httpTraces, span.SpanId(), trace, [&] { trace->Start(size); });
  }
  if (span.TryGetAttribute<std::string>(SfcSpanAttributes::Command) == "") return;
  const Ptr<IFirebaseTrace> trace = _traceFactory->MakeTrace(span.Name());
  Start(_traces, span.SpanId(), trace, [&] { trace->Start(); });
}

void FirebaseListener::Stop(const ISpanReader& span) {
  const auto http = Take(_httpTraces, span.SpanId());
  const auto other = Take(_traces, span.SpanId());
  if (span.IsCanceled()) return;
  if (http) Succeeds([&] { Report(span, *http); });
  if (other) Succeeds([&] { Report(span, *other); });
}

}  // namespace OrvexNet
