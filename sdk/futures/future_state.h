// What futures of all types share behind their handles: whether one is done, its failure, and who waits for it.
#pragma once
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/tasks/work.h"

namespace Kestova {

class FutureState {
 public:
  using ErrorHandler = std::function<void(std::exception_ptr)>;

  FutureState() = default;
  FutureState(const FutureState&) = delete;
  FutureState& operator=(const FutureState&) = delete;
  virtual ~FutureState() = default;

  bool IsDone() const { return _isDone.load(std::memory_order_acquire); }
  std::exception_ptr Exception() const;

  void Fail(std::exception_ptr exception);
  // Each at once when the future is done already.
  void WhenDone(Engine::Work work);
  void WhenFailed(ErrorHandler handler);
  void Finally(std::function<void()> action);

  // Counts those who can still complete the future. When the last of them goes without having done so, who waits
  // for it can never go on, and is freed.
  void AddSource() { _sources++; }
  void RemoveSource();

  // Any thread.
  void Wait(int32_t milliseconds) const;

 protected:
  // The one completion: `store` keeps the value or the failure, then those who wait are called.
  void Complete(const std::function<void()>& store);

 private:
  void Handle(const ErrorHandler& handler);
  void Settle();

  bool CanBeCompleted() const { return _sources > 0; }

  std::atomic<bool> _isDone = false;
  std::atomic<int> _sources = 0;
  std::exception_ptr _exception;
  std::vector<ErrorHandler> _errorHandlers;
  std::vector<Engine::Work> _continuations;
  std::vector<std::function<void()>> _finalActions;

  // For those who wait on other threads.
  mutable std::mutex _lock;
  mutable std::condition_variable _settled;
  bool _isSettled = false;
};

template <class T>
class FutureValue : public FutureState {
 public:
  void Succeed(T value) {
    Complete([&] { Value.emplace(std::move(value)); });
  }
  std::optional<T> Value;
};
template <>
class FutureValue<void> : public FutureState {
 public:
  void Succeed() {
    Complete([] {});
  }
};

}  // namespace Kestova
