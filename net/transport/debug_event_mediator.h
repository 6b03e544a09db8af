// The bus on which the framework posts what happens on its wires. Any thread posts, adds and removes.
#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>

#include "base/services/service_provider.h"
#include "base/support/any_thread_event.h"
#include "net/transport/debug_events.h"

namespace OrvexNet {

enum class DebugEventDelivery {
  Synchronous,  // on the posting thread, before Post returns: be quick, and ready for several threads at once
  Asynchronous,  // on background threads, one event after the other in the order of posting
};

class DebugEventMediator : public Orvex::IDisposable {
 public:
  ~DebugEventMediator() override { Dispose(); }

  using Handler = Engine::Handler<const Engine::Ptr<DebugEvent>&>;

  void Add(const Handler& handler, DebugEventDelivery delivery) { HandlersFor(delivery).Add(handler); }
  void Remove(const Handler& handler, DebugEventDelivery delivery) { HandlersFor(delivery).Remove(handler); }
  // Who posts may ask first, and spare the making of an event that nobody gets.
  bool HasHandlers() const { return _synchronous.HasHandlers() || _asynchronous.HasHandlers(); }

  // Never fails towards who posts, whatever the handlers do. After Dispose nobody gets it.
  void Post(const Engine::Ptr<DebugEvent>& event);
  // Returns when the asynchronous handlers have got all that was posted.
  void Dispose() override;

 private:
  using Handlers = Orvex::AnyThreadEvent<const Engine::Ptr<DebugEvent>&>;

  Handlers& HandlersFor(DebugEventDelivery delivery) {
    return delivery == DebugEventDelivery::Synchronous ? _synchronous : _asynchronous;
  }
  static void Call(const Handlers& handlers, const Engine::Ptr<DebugEvent>& event);
  void Process();

  Handlers _synchronous, _asynchronous;
  std::mutex _lock;
  std::deque<Engine::Ptr<DebugEvent>> _queue;
  bool _busy = false;
  bool _disposed = false;
  std::condition_variable _idle;
};

}  // namespace OrvexNet
