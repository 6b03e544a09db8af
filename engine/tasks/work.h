// One piece of work that runs once: a call, or a suspended coroutine that goes on. Work that is dropped unrun
// gives its coroutine's memory back, so that nothing leaks when a world or a thread ends with work still
// waiting.
#pragma once
#include <coroutine>
#include <functional>
#include <utility>

namespace Engine {

class Work {
 public:
  Work(std::function<void()> call) : _call(std::move(call)) {}
  Work(std::coroutine_handle<> suspended) : _suspended(suspended) {}
  Work(Work&& other) noexcept
      : _call(std::exchange(other._call, nullptr)), _suspended(std::exchange(other._suspended, nullptr)) {}
  Work& operator=(Work&& other) noexcept {
    std::swap(_call, other._call);
    std::swap(_suspended, other._suspended);
    return *this;
  }
  ~Work() {
    if (_suspended) _suspended.destroy();
  }

  void operator()() {
    if (_suspended) {
      std::exchange(_suspended, nullptr).resume();
    } else if (_call) {
      std::exchange(_call, nullptr)();
    }
  }

 private:
  std::function<void()> _call;
  std::coroutine_handle<> _suspended;
};

}  // namespace Engine
