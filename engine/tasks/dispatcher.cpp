#include "engine/tasks/dispatcher.h"

#include "engine/core/log.h"

namespace Engine {

namespace {
thread_local Dispatcher* OfThisThread = nullptr;
}

struct Dispatcher::Address::Place {
  std::mutex Lock;
  Dispatcher* Target;
};

void Dispatcher::Address::Post(Work work) const {
  const std::lock_guard lock(_place->Lock);
  if (_place->Target) _place->Target->Post(std::move(work));
}
void Dispatcher::Address::Resume(Work code) const {
  const std::lock_guard lock(_place->Lock);
  if (_place->Target) _place->Target->Resume(std::move(code));
}

Dispatcher::Dispatcher() {
  _address._place = std::make_shared<Address::Place>();
  _address._place->Target = this;
}
Dispatcher::~Dispatcher() { Close(); }

void Dispatcher::Close() {
  const std::lock_guard lock(_address._place->Lock);
  _address._place->Target = nullptr;
}

Dispatcher* Dispatcher::Current() { return OfThisThread; }

Dispatcher::Scope::Scope(Dispatcher* dispatcher) : _previous(OfThisThread) { OfThisThread = dispatcher; }
Dispatcher::Scope::~Scope() { OfThisThread = _previous; }

// Work that is dropped may post more, when what it holds ends with it.
QueueDispatcher::~QueueDispatcher() {
  Close();
  while (!IsEmpty()) TakeTurn();
}

void QueueDispatcher::Post(Work work) {
  std::lock_guard lock(_lock);
  _waiting.push_back(std::move(work));
}

// What ends within a turn has ended for all who wait for it, however many wait for one another.
void QueueDispatcher::Resume(Work code) {
  if (Current() != this || !_isInTurn) return Post(std::move(code));
  _resumed.push_back(std::move(code));
}

void QueueDispatcher::RunOneTurn() {
  _isInTurn = true;
  for (std::vector<Work> turn = TakeTurn(); !turn.empty(); turn = std::exchange(_resumed, {})) {
    for (Work& work : turn) {
      try {
        work();
      } catch (...) {
        LogCaught("Engine.Tasks", "Posted work failed: ");
      }
    }
  }
  _isInTurn = false;
}

std::vector<Work> QueueDispatcher::TakeTurn() {
  std::lock_guard lock(_lock);
  return std::exchange(_waiting, {});
}

bool QueueDispatcher::IsEmpty() const {
  std::lock_guard lock(_lock);
  return _waiting.empty();
}

}  // namespace Engine
