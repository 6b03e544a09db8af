// Tells the bus of debug events what happens on one connection of the session protocol. Costs next to nothing
// while nobody listens. Any thread, from the moment in which the connecting began.
#pragma once
#include <optional>
#include <span>
#include <string>

#include "base/support/monotonic_time.h"
#include "net/transport/debug_event_mediator.h"

namespace OrvexNet {

class SfcTrace {
 public:
  // The mediator may be none.
  explicit SfcTrace(Engine::Ptr<DebugEventMediator> mediator) : _mediator(std::move(mediator)) {}

  void Connecting(const std::string& hostname, uint16_t port);
  void Disconnected();

  // A message has two events with one link: what it says, and its bytes.
  struct Message {
    OrvexNet::Direction Direction;
    Orvex::Guid Link;
  };
  Message Begin(Direction direction) const;
  void Payload(const Message& message, const std::string& command, std::optional<int64_t> sequenceId = {},
               std::optional<bool> success = {});
  void Packet(const Message& message, std::span<const uint8_t> body);

 private:
  bool IsWatched() const { return _mediator && _mediator->HasHandlers(); }
  template <class Event>
  void Post(Event event);

  const Engine::Ptr<DebugEventMediator> _mediator;
  const Orvex::Guid _identity = Orvex::Guid::NewGuid();
  Orvex::MonotonicTime _epoch;
};

}  // namespace OrvexNet
