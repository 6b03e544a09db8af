// Chooses the thread on which asynchronous code goes on. Plain `co_await task` comes back to the thread on
// which it waits, when that has a dispatcher; these go elsewhere:
//
//   co_await ContinueOn(mainThread);                       // at once when the code is there already
//   const int count = co_await ConfigureAwait(read, pool); // the task's value; after a wait, on the pool's thread
//
// Engine::SwitchTo always queues the rest, also when the code is there already.
#pragma once
#include <utility>

#include "engine/tasks/background.h"

namespace Orvex {

// Whether the calling thread runs this dispatcher's work.
inline bool CheckAccess(const Engine::Dispatcher& dispatcher) {
  return Engine::Dispatcher::Current() == &dispatcher;
}

struct ContinueOn : Engine::SwitchTo {
  using SwitchTo::SwitchTo;
  bool await_ready() const { return CheckAccess(Target); }
};

// A task that has ended already needs no change of thread, unless it is forced.
enum class ContinueMode { WhenWaiting, Always };

template <class T>
struct ConfiguredAwaiter {
  Engine::Task<T> Awaited;
  Engine::Dispatcher& Target;
  ContinueMode Mode;

  bool await_ready() const { return Mode == ContinueMode::WhenWaiting && Awaited.IsDone(); }
  void await_suspend(std::coroutine_handle<> waiting) const {
    // The waiting code may go on, and this awaiter end, before WhenDone returns.
    const Engine::Task<T> awaited = Awaited;
    auto rest = std::make_shared<Engine::Work>(waiting);
    awaited.WhenDone([target = Target.GetAddress(), rest] { target.Post(std::move(*rest)); });
  }
  T await_resume() const { return Awaited.Result(); }
};

template <class T>
ConfiguredAwaiter<T> ConfigureAwait(Engine::Task<T> task, Engine::Dispatcher& target,
                                    ContinueMode mode = ContinueMode::WhenWaiting) {
  return {std::move(task), target, mode};
}

}  // namespace Orvex
