/*
 * Calls synchronous handlers on the posting thread and queues events for the asynchronous ones. A
 * single background task at a time empties that queue, which keeps the order. The lock guards the
 * queue and both flags; _busy is set while such a task is due or running, and Dispose waits for it
 * to clear.
 */
#include "net/transport/debug_event_mediator.h"

#include "engine/tasks/background.h"

namespace OrvexNet {

using Engine::Ptr;

void DebugEventMediator::Post(const Ptr<DebugEvent>& event) {
  if (!event) throw Engine::ArgumentMissing("event");
  {
    std::lock_guard lock(_lock);
    if (_disposed) return;
    if (_asynchronous.HasHandlers()) {
      _queue.push_back(event);
      if (!std::exchange(_busy, true)) Engine::Background().Post(Engine::Work([this] { Process(); }));
    }
  }
  Call(_synchronous, event);
}

void DebugEventMediator::Call(const Handlers& handlers, const Ptr<DebugEvent>& event) {
  try {
    handlers.Raise(event);
  } catch (...) {
    // A tool that fails must not disturb the traffic that it watches.
  }
}

void DebugEventMediator::Process() {
  std::unique_lock lock(_lock);
  while (!_queue.empty()) {
    const Ptr<DebugEvent> event = _queue.front();
    _queue.pop_front();
    // Handlers run without the lock, so they may post events themselves and don't hold up other
    // threads that post.
    lock.unlock();
    Call(_asynchronous, event);
    lock.lock();
  }
  _busy = false;
  _idle.notify_all();
}

void DebugEventMediator::Dispose() {
  std::unique_lock lock(_lock);
  // Set before waiting, so that nothing more is queued and the wait can end.
  _disposed = true;
  _idle.wait(lock, [this] { return !_busy; });
}

}  // namespace OrvexNet
