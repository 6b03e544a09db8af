#include "net/transport/socket_scheduler.h"

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/tasks/background.h"

namespace OrvexNet {

void SocketScheduler::Post(Engine::Work work) {
  std::lock_guard lock(_lock);
  _tasks.push_back(std::move(work));
  if (Current() == this) return;  // its thread looks again before it waits
  if (_notify) {
    _notify();
  } else {
    StartInBackgroundLocked();
  }
}

void SocketScheduler::Register(std::function<void()> notify) {
  std::unique_lock lock(_lock);
  if (_notify) throw Engine::InvalidOperation("Another thread serves the sockets already.");
  _backgroundEnded.wait(lock, [this] { return !_inBackground; });
  _notify = std::move(notify);
  if (!_tasks.empty()) _notify();
}

void SocketScheduler::Unregister() {
  CheckAccess();
  std::lock_guard lock(_lock);
  _notify = nullptr;
  if (!_tasks.empty()) StartInBackgroundLocked();
}

int32_t SocketScheduler::Drain() {
  CheckAccess();
  int32_t count = 0;
  std::vector<Engine::Work> turn;
  while (true) {
    turn.clear();
    {
      std::lock_guard lock(_lock);
      turn.swap(_tasks);
    }
    if (turn.empty()) return count;
    for (Engine::Work& work : turn) {
      try {
        work();
      } catch (...) {
        Engine::LogError("OrvexNet.Framework.Socket.Scheduler",
                         "Work on the socket thread failed: " + Engine::Describe(std::current_exception()));
      }
    }
    count += static_cast<int32_t>(turn.size());
  }
}

void SocketScheduler::StartInBackgroundLocked() {
  if (std::exchange(_inBackground, true)) return;
  Engine::Background().Post(Engine::Work([self = shared_from_this()] { self->RunInBackground(); }));
}

void SocketScheduler::RunInBackground() {
  const Scope scope(this);
  Drain();
  std::lock_guard lock(_lock);
  _inBackground = false;
  _backgroundEnded.notify_all();
  // Posted after the last look.
  if (!_tasks.empty()) StartInBackgroundLocked();
}

void SocketScheduler::CheckAccess() const {
  if (Current() != this)
    throw Engine::InvalidOperation("Only the thread that serves the sockets may do that.");
}

}  // namespace OrvexNet
