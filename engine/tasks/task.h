// Task<T>: a result that comes later, from any thread. It is the return type of asynchronous functions:
//
//   Task<int> Count(std::string path) {          // parameters by value: they outlive the caller
//     const std::string text = co_await Load(path);
//     co_return text.size();
//   }
//
// An asynchronous function runs at once up to its first wait. After a wait it goes on on the thread on which
// it began to wait, when that thread has a dispatcher, else where the awaited task completed. TaskSource<T>
// completes a task by hand. Don't make asynchronous functions of closures with captures: they outlive their
// captures.
#pragma once
#include <atomic>
#include <condition_variable>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <type_traits>
#include <vector>

#include "engine/core/error.h"
#include "engine/tasks/dispatcher.h"

namespace Engine {

enum class TaskStatus { Running, Succeeded, Failed, Cancelled };

class TaskStateBase {
 public:
  TaskStatus Status() const { return _status.load(std::memory_order_acquire); }
  std::exception_ptr Failure() const { return Status() == TaskStatus::Running ? nullptr : _failure; }

  bool Fail(std::exception_ptr failure);
  // Runs the work when the task ends: at once when it has ended, else on the completing thread, where what it
  // throws is logged.
  void WhenDone(Work work);
  void Wait();

  // Counts those who can still complete the task. When the last of them goes without having done so, the code
  // that waits for the task can never go on, and is freed.
  void AddSource() { _sources++; }
  void RemoveSource();

 protected:
  // Claims the one completion; false when the task has ended already.
  bool Claim();
  void End(TaskStatus status);

  std::exception_ptr _failure;

 private:
  std::atomic<TaskStatus> _status = TaskStatus::Running;
  std::atomic<bool> _claimed = false;
  std::atomic<int> _sources = 0;
  std::mutex _lock;
  std::condition_variable _ended;
  std::vector<Work> _whenDone;
};

template <class T>
class TaskState : public TaskStateBase {
 public:
  template <class... Value>
  bool Succeed(Value&&... value) {
    if (!Claim()) return false;
    if constexpr (!std::is_void_v<T>) _value.emplace(std::forward<Value>(value)...);
    End(TaskStatus::Succeeded);
    return true;
  }

  std::add_lvalue_reference_t<T> Result() {
    if (_failure) std::rethrow_exception(_failure);
    if constexpr (!std::is_void_v<T>) return *_value;
  }

 private:
  std::optional<std::conditional_t<std::is_void_v<T>, char, T>> _value;
};

template <class T>
class TaskSource;

template <class T = void>
class [[nodiscard]] Task {
 public:
  using Type = T;

  static Task Failed(std::exception_ptr failure) {
    Task task(std::make_shared<TaskState<T>>());
    task._state->Fail(failure);
    return task;
  }
  // Already done, with this value.
  template <class... Value>
  static Task Done(Value&&... value) {
    Task task(std::make_shared<TaskState<T>>());
    task._state->Succeed(std::forward<Value>(value)...);
    return task;
  }

  TaskStatus Status() const { return _state->Status(); }
  bool IsDone() const { return Status() != TaskStatus::Running; }
  bool IsSuccessful() const { return Status() == TaskStatus::Succeeded; }
  bool IsFailed() const { return Status() == TaskStatus::Failed; }
  bool IsCancelled() const { return Status() == TaskStatus::Cancelled; }
  std::exception_ptr Failure() const { return _state->Failure(); }

  // The value; throws the task's failure. Blocks while the task runs: never call that on the main thread.
  std::add_lvalue_reference_t<T> Result() const {
    _state->Wait();
    return _state->Result();
  }

  // Calls when the task ends: at once when it has, else on the completing thread.
  void WhenDone(std::function<void()> call) const { _state->WhenDone(Work(std::move(call))); }

  // Goes on without waiting for the task. A failure is logged, not thrown.
  void Forget() const;

  struct Awaiter {
    std::shared_ptr<TaskState<T>> State;
    Dispatcher::Address Home;
    bool await_ready() const { return State->Status() != TaskStatus::Running; }
    void await_suspend(std::coroutine_handle<> waiting) const {
      // The waiting code may go on, and this awaiter end, before WhenDone returns.
      auto state = State;
      if (Home) {
        auto resume = std::make_shared<Work>(waiting);
        state->WhenDone(Work([home = Home, resume] { home.Resume(std::move(*resume)); }));
      } else {
        state->WhenDone(Work(waiting));
      }
    }
    T await_resume() const { return State->Result(); }
  };
  Awaiter operator co_await() const { return {_state, Dispatcher::CurrentAddress()}; }
  // Awaits without coming back to the present thread.
  Awaiter OnAnyThread() const { return {_state, {}}; }

  struct promise_type;

 private:
  friend class TaskSource<T>;
  explicit Task(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}
  std::shared_ptr<TaskState<T>> _state;
};

// Completes its task by hand. The first completion counts; later ones answer false. Any thread.
template <class T = void>
class TaskSource {
 public:
  TaskSource() : _state(std::make_shared<TaskState<T>>()) { _state->AddSource(); }
  TaskSource(const TaskSource& other) : _state(other._state) { _state->AddSource(); }
  TaskSource& operator=(const TaskSource& other) {
    TaskSource copy(other);
    std::swap(_state, copy._state);
    return *this;
  }
  ~TaskSource() { _state->RemoveSource(); }

  Task<T> GetTask() const { return Task<T>(_state); }
  template <class... Value>
  bool SetResult(Value&&... value) const {
    return _state->Succeed(std::forward<Value>(value)...);
  }
  bool SetFailure(std::exception_ptr failure) const { return _state->Fail(failure); }
  template <class Failure>
    requires std::is_base_of_v<std::exception, Failure>
  bool SetFailure(const Failure& failure) const {
    return _state->Fail(std::make_exception_ptr(failure));
  }
  bool SetCancelled() const { return SetFailure(Cancelled()); }

 private:
  std::shared_ptr<TaskState<T>> _state;
};

template <class T>
struct TaskPromiseBase {
  TaskSource<T> Source;
  Task<T> get_return_object() { return Source.GetTask(); }
  std::suspend_never initial_suspend() { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void unhandled_exception() { Source.SetFailure(std::current_exception()); }
};
template <class T>
struct TaskPromise : TaskPromiseBase<T> {
  template <class Value>
  void return_value(Value&& value) {
    this->Source.SetResult(std::forward<Value>(value));
  }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
  void return_void() { Source.SetResult(); }
};
template <class T>
struct Task<T>::promise_type : TaskPromise<T> {};

void LogForgottenFailure(std::exception_ptr failure);

template <class T>
void Task<T>::Forget() const {
  _state->WhenDone(Work([state = std::weak_ptr(_state)] {
    if (auto ended = state.lock(); ended && ended->Failure()) LogForgottenFailure(ended->Failure());
  }));
}

}  // namespace Engine
