#include "net/protocol/sfc_trace.h"

namespace OrvexNet {

template <class Event>
void SfcTrace::Post(Event event) {
  if (!IsWatched()) return;
  event.Identity = _identity;
  event.Delta = _epoch.Elapsed().Ticks / Orvex::TimeSpan::FromMilliseconds(1).Ticks;
  _mediator->Post(Engine::New<Event>(std::move(event)));
}

void SfcTrace::Connecting(const std::string& hostname, uint16_t port) {
  _epoch = Orvex::MonotonicTime::Now();
  SfcConnectEvent event;
  event.Hostname = hostname;
  event.Port = port;
  Post(std::move(event));
}

void SfcTrace::Disconnected() { Post(SfcDisconnectEvent()); }

SfcTrace::Message SfcTrace::Begin(Direction direction) const {
  return {direction, IsWatched() ? Orvex::Guid::NewGuid() : Orvex::Guid()};
}

void SfcTrace::Payload(const Message& message, const std::string& command, std::optional<int64_t> sequenceId,
                       std::optional<bool> success) {
  if (!IsWatched()) return;
  SfcPayloadEvent event;
  event.Direction = message.Direction;
  event.Link = message.Link;
  event.Command = command;
  event.SequenceId = sequenceId;
  event.Success = success;
  Post(std::move(event));
}

void SfcTrace::Packet(const Message& message, std::span<const uint8_t> body) {
  if (!IsWatched()) return;
  SfcPacketEvent event;
  event.Direction = message.Direction;
  event.Link = message.Link;
  event.Data.assign(body.begin(), body.end());
  Post(std::move(event));
}

}  // namespace OrvexNet
