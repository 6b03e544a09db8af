// Runs work away from the main thread, and changes threads within an asynchronous function.
#pragma once
#include <coroutine>
#include <utility>

#include "engine/tasks/task.h"

namespace Engine {

// A few threads shared by the whole process.
Dispatcher& Background();

// `co_await SwitchTo(dispatcher)` goes on on that dispatcher's thread.
struct SwitchTo {
  explicit SwitchTo(Dispatcher& target) : Target(target) {}
  Dispatcher& Target;
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<> waiting) const { Target.Post(Work(waiting)); }
  void await_resume() const {}
};

// Calls a function on a background thread.
template <class Function>
auto RunInBackground(Function function) -> Task<decltype(function())> {
  TaskSource<decltype(function())> source;
  Background().Post(Work([source, function = std::move(function)]() mutable {
    try {
      if constexpr (std::is_void_v<decltype(function())>) {
        function();
        source.SetResult();
      } else {
        source.SetResult(function());
      }
    } catch (...) {
      source.SetFailure(std::current_exception());
    }
  }));
  return source.GetTask();
}

}  // namespace Engine
