// Tells tools how one WebSocket connection began, and what it receives.
#pragma once
#include "base/support/monotonic_time.h"
#include "net/transport/debug_event_mediator.h"
#include "net/transport/web_socket.h"

namespace OrvexNet {

class WebSocketTrace {
 public:
  // The mediator may be none.
  explicit WebSocketTrace(Engine::Ptr<DebugEventMediator> mediator) : _mediator(std::move(mediator)) {}

  bool IsWatched() const { return _mediator && _mediator->HasHandlers(); }
  int64_t Delta() const { return _start.Elapsed().Ticks / 10'000; }

  template <class Event>
  void Post(Event event) const {
    event.Identity = _identity;
    _mediator->Post(Engine::New<Event>(std::move(event)));
  }
  void PostReceived(const WebSocketMessage& message) const;

 private:
  Engine::Ptr<DebugEventMediator> _mediator;
  Orvex::MonotonicTime _start = Orvex::MonotonicTime::Now();
  Orvex::Guid _identity = Orvex::Guid::NewGuid();
};

}  // namespace OrvexNet
