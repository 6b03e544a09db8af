#include "engine/tasks/dispatcher.h"

#include "engine/core/log.h"

namespace Engine {

namespace {
thread_local Dispatcher* OfThisThread = nullptr;
}

Dispatcher* Dispatcher::Current() { return OfThisThread; }

Dispatcher::Scope::Scope(Dispatcher* dispatcher) : _previous(OfThisThread) { OfThisThread = dispatcher; }
Dispatcher::Scope::~Scope() { OfThisThread = _previous; }

void QueueDispatcher::Post(Work work) {
  std::lock_guard lock(_lock);
  _waiting.push_back(std::move(work));
}

void QueueDispatcher::RunOneTurn() {
  std::vector<Work> turn;
  {
    std::lock_guard lock(_lock);
    turn.swap(_waiting);
  }
  for (Work& work : turn) {
    try {
      work();
    } catch (...) {
      LogCaught("Engine.Tasks", "Posted work failed: ");
    }
  }
}

bool QueueDispatcher::IsEmpty() const {
  std::lock_guard lock(_lock);
  return _waiting.empty();
}

}  // namespace Engine
