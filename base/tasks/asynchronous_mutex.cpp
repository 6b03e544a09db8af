#include "base/tasks/asynchronous_mutex.h"

namespace Orvex {

Engine::Task<> AsynchronousMutex::AcquireAsync() {
  static const Engine::Task<> ACQUIRED = Engine::Task<>::Done();
  const std::lock_guard lock(_lock);
  if (_owned) return _waiters.emplace_back().GetTask();
  _owned = true;
  return ACQUIRED;
}

void AsynchronousMutex::Release() {
  std::unique_lock lock(_lock);
  if (!_owned) throw Engine::InvalidOperation("The mutex is released without being owned.");
  if (_waiters.empty()) {
    _owned = false;
    return;
  }
  const Engine::TaskSource<> next = _waiters.front();
  _waiters.pop_front();
  lock.unlock();
  next.SetResult();  // may run the next owner's code right here
}

}  // namespace Orvex
