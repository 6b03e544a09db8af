// A lock for asynchronous code: who waits for it doesn't block a thread, and the waiting are served in the
// order in which they came. Any thread may acquire, and release what is held.
//
//   co_await mutex.AcquireAsync();
//   AsynchronousMutex::Holder holder(mutex);
#pragma once
#include <deque>
#include <mutex>

#include "engine/tasks/task.h"

namespace Orvex {

class AsynchronousMutex {
 public:
  Engine::Task<> AcquireAsync() {
    static const Engine::Task<> free = Engine::Task<>::Done();
    std::lock_guard lock(_lock);
    if (!std::exchange(_owned, true)) return free;
    return _waiters.emplace_back().GetTask();
  }

  // Hands the lock to who has waited longest.
  void Release() {
    std::optional<Engine::TaskSource<>> next;
    {
      std::lock_guard lock(_lock);
      if (!_owned) throw Engine::InvalidOperation("The mutex is released but nobody holds it.");
      if (_waiters.empty()) {
        _owned = false;
        return;
      }
      next = _waiters.front();
      _waiters.pop_front();
    }
    next->SetResult();
  }

  // Releases at the end of its scope what was acquired before.
  class Holder {
   public:
    explicit Holder(AsynchronousMutex& mutex) : _mutex(mutex) {}
    ~Holder() { _mutex.Release(); }
    Holder(const Holder&) = delete;
    Holder& operator=(const Holder&) = delete;

   private:
    AsynchronousMutex& _mutex;
  };

 private:
  std::mutex _lock;
  std::deque<Engine::TaskSource<>> _waiters;
  bool _owned = false;
};

}  // namespace Orvex
