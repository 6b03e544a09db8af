#include "net/monitoring/http_monitoring.h"

namespace OrvexNet {

using Engine::Ptr;

namespace {

std::optional<int64_t> SizeOf(const std::optional<std::vector<uint8_t>>& body) {
  return body ? std::optional<int64_t>(body->size()) : std::nullopt;
}

}  // namespace

// Lives as long as a late event may still come.
struct HttpProtocolMonitoring::Exchanges {
  explicit Exchanges(Ptr<Orvex::ITracer> tracer) : Tracer(std::move(tracer)) {}

  void Handle(const Ptr<DebugEvent>& event) {
    if (const auto request = event.As<HttpRequestEvent>()) Begin(*request);
    if (const auto response = event.As<HttpResponseEvent>()) End(*response);
  }
  void Begin(const HttpRequestEvent& event) {
    const auto span = Engine::New<HttpSpan>(*Tracer, event.Url, event.Method);
    {
      const std::lock_guard lock(Lock);
      if (IsOver || !Open.try_emplace(event.Identity, span).second) return;
    }
    span->Start(event.Url, event.Method, SizeOf(event.Body));
  }
  void End(const HttpResponseEvent& event) {
    std::unique_lock lock(Lock);
    const auto span = Open.extract(event.Identity);
    lock.unlock();
    if (!span) return;
    const auto type = event.Headers.find("Content-Type");
    span.mapped()->Stop(event.Status, type == event.Headers.end() ? "" : type->second, SizeOf(event.Body));
  }

  const Ptr<Orvex::ITracer> Tracer;
  std::mutex Lock;
  std::unordered_map<Orvex::Guid, Ptr<HttpSpan>> Open;
  bool IsOver = false;
};

HttpProtocolMonitoring::HttpProtocolMonitoring(Ptr<DebugEventMediator> mediator,
                                               const Ptr<MonitoringService>& monitoring)
    : _mediator(std::move(mediator)),
      _exchanges(Engine::New<Exchanges>(monitoring->FrameworkTracer())),
      _handler([exchanges = _exchanges](const Ptr<DebugEvent>& event) { exchanges->Handle(event); }) {
  if (monitoring->IsObserved()) _mediator->Add(_handler, DebugEventDelivery::Synchronous);
}

void HttpProtocolMonitoring::Dispose() {
  _mediator->Remove(_handler, DebugEventDelivery::Synchronous);
  std::unique_lock lock(_exchanges->Lock);
  _exchanges->IsOver = true;
  const auto open = std::move(_exchanges->Open);
  lock.unlock();
  for (const auto& [identity, span] : open) span->Cancel();
}

}  // namespace OrvexNet
