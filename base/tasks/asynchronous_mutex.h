// A lock for asynchronous code: who waits for it blocks no thread, and the waiters are served in the order in
// which they came. It can be acquired and released on any thread.
//
//   co_await mutex.AcquireAsync();
//   const AsynchronousMutex::Holder holder(mutex);
#pragma once
#include <deque>
#include <mutex>

#include "engine/tasks/task.h"

namespace Orvex {

class AsynchronousMutex {
 public:
  // Done at once when the mutex is free.
  Engine::Task<> AcquireAsync();
  // Hands the mutex to who has waited longest. Throws InvalidOperation when nobody owns it.
  void Release();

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
