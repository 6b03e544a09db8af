/*
 * Follows the debug events of connections and makes spans of requests and their responses. Events
 * arrive asynchronously at Sessions::Handle, which works under one lock and passes them to the
 * Connection of their identity; a connect event has to come first. Payload events open and close a
 * flow by sequence id, and packet events add sizes and times by link. Disconnecting and Dispose
 * cancel the flows that are still open.
 */
#include "net/monitoring/sfc_monitoring.h"

#include <mutex>
#include <unordered_map>

#include "net/monitoring/spans.h"

namespace OrvexNet {

using Engine::Ptr;
using Orvex::Guid;

namespace {

// A request on its way.
struct Flow {
  Ptr<SfcSpan> Span;
  // Lets End drop the entry in _requestLinks when the request's packet was never seen.
  Guid RequestLink;
  int64_t RequestPayloadDelta = 0;
  std::optional<int64_t> RequestPacketDelta;
  SfcSpanProperties Properties;
};

struct ResponseInformation {
  int64_t PacketDelta;
  int64_t Size;
};

class Connection {
 public:
  Connection(Ptr<Orvex::ITracer> tracer, std::string hostname)
      : _tracer(std::move(tracer)), _hostname(std::move(hostname)) {}
  ~Connection() {
    for (const auto& [sequenceId, flow] : _flows) flow.Span->Cancel();
  }

  void OnPayload(const SfcPayloadEvent& event) {
    if (event.Direction == Direction::Outgoing) {
      Begin(event);
    } else {
      End(event);
    }
  }

  void OnPacket(const SfcPacketEvent& event) {
    if (event.Link.IsEmpty()) return;
    const auto size = static_cast<int64_t>(event.Data.size());
    if (event.Direction == Direction::Incoming) {
      // An incoming packet is reported before its decoded payload, so its time and size wait here
      // for End.
      _responses[event.Link] = {event.Delta, size};
      return;
    }
    // Taking the link out makes the first packet count and later ones pass by. An entry here has
    // its flow in _flows, since Begin adds both and End removes both, so at() finds it.
    const auto request = _requestLinks.extract(event.Link);
    if (!request) return;
    Flow& flow = _flows.at(request.mapped());
    flow.RequestPacketDelta = event.Delta;
    flow.Properties.RequestPayloadSize = size;
    flow.Properties.SerializationTime = event.Delta - flow.RequestPayloadDelta;
  }

 private:
  void Begin(const SfcPayloadEvent& event) {
    if (!event.SequenceId || _flows.contains(*event.SequenceId)) return;
    const auto span = Engine::New<SfcSpan>(*_tracer, "orvexnet." + event.Command, event.Command, _hostname);
    _flows[*event.SequenceId] = {.Span = span, .RequestLink = event.Link, .RequestPayloadDelta = event.Delta};
    if (!event.Link.IsEmpty()) _requestLinks[event.Link] = *event.SequenceId;
  }

  void End(const SfcPayloadEvent& event) {
    // Taken out before the checks, so that a payload without a known request doesn't leave its
    // packet's entry behind.
    const auto response = _responses.extract(event.Link);
    if (!event.SequenceId) return;
    const auto ended = _flows.extract(*event.SequenceId);
    if (!ended) return;
    Flow& flow = ended.mapped();
    _requestLinks.erase(flow.RequestLink);
    if (response) {
      const auto& [packetDelta, size] = response.mapped();
      flow.Properties.ResponsePayloadSize = size;
      flow.Properties.DeserializationTime = event.Delta - packetDelta;
      // Needs both packets: sent at 103 and received at 150 give 47.
      if (flow.RequestPacketDelta) flow.Properties.PacketTime = packetDelta - *flow.RequestPacketDelta;
    }
    flow.Properties.PayloadTime = event.Delta - flow.RequestPayloadDelta;
    flow.Span->Stop(event.Success, flow.Properties);
  }

  const Ptr<Orvex::ITracer> _tracer;
  const std::string _hostname;
  std::unordered_map<int64_t, Flow> _flows;         // by sequence id
  std::unordered_map<Guid, int64_t> _requestLinks;  // of requests whose packet hasn't been seen
  std::unordered_map<Guid, ResponseInformation> _responses;
};

}  // namespace

// Lives as long as a late event may still come.
struct SfcMonitoring::Sessions {
  explicit Sessions(Ptr<Orvex::ITracer> tracer) : Tracer(std::move(tracer)) {}

  void Handle(const Ptr<DebugEvent>& posted) {
    const auto event = posted.As<SfcEvent>();
    if (!event) return;
    const std::lock_guard lock(Lock);
    // An event may still be delivered after Dispose. Without this check, a late connect would add
    // a connection again.
    if (IsOver) return;
    if (const auto connect = event.As<SfcConnectEvent>()) {
      Connections.try_emplace(event->Identity, Tracer, connect->Hostname);
      return;
    }
    const auto connection = Connections.find(event->Identity);
    if (connection == Connections.end()) return;
    if (const auto payload = event.As<SfcPayloadEvent>()) connection->second.OnPayload(*payload);
    if (const auto packet = event.As<SfcPacketEvent>()) connection->second.OnPacket(*packet);
    // Destroys the connection, which cancels its open flows. It comes last because the lines above
    // still use the iterator.
    if (event.As<SfcDisconnectEvent>()) Connections.erase(connection);
  }

  const Ptr<Orvex::ITracer> Tracer;
  std::mutex Lock;
  std::unordered_map<Guid, Connection> Connections;
  bool IsOver = false;
};

// The handler holds the sessions and not this object, so a late event finds them even after this
// object is gone.
SfcMonitoring::SfcMonitoring(Ptr<DebugEventMediator> mediator, const Ptr<MonitoringService>& monitoring)
    : _mediator(std::move(mediator)),
      _sessions(Engine::New<Sessions>(monitoring->FrameworkTracer())),
      _handler([sessions = _sessions](const Ptr<DebugEvent>& event) { sessions->Handle(event); }) {
  if (monitoring->IsObserved()) _mediator->Add(_handler, DebugEventDelivery::Asynchronous);
}

void SfcMonitoring::Dispose() {
  _mediator->Remove(_handler, DebugEventDelivery::Asynchronous);
  const std::lock_guard lock(_sessions->Lock);
  _sessions->IsOver = true;
  _sessions->Connections.clear();
}

}  // namespace OrvexNet
