// IFuture<T>: a result of the kit that comes later, on the main thread. Code awaits it, or chains onto it:
//
//   const HttpResponse response = co_await service.Request(request);
//   service.Request(request).Then([](const HttpResponse& response) { … }).Catch([](std::exception_ptr) { … });
//
// A future completes once, with a value or a failure; later completions are ignored. Then come, at once and in
// this order: the handlers of its failure, what was chained or awaits it, and the final actions. What is chained
// to a future that is done runs within the call. A failure goes down a chain as the same object. Whoever cancels
// a future fails it; what was to bring its value and hasn't begun doesn't run any more.
//
// Main thread only, but for Get, with which another thread waits. Whoever has an ISettableFuture completes it; when
// nobody has it any more, those who still wait for it are freed, and never called.
// Functions that return an IFuture may be coroutines (engine/tasks/task.h says what to mind).
#pragma once
#include <coroutine>
#include <cstdint>
#include <limits>
#include <utility>

#include "engine/core/error.h"
#include "sdk/futures/forward.h"
#include "sdk/futures/future_state.h"

namespace Kestova {

// The failure of a future that was cancelled.
class FutureCancelledException : public Engine::Cancelled {};

template <class T>
struct FutureTraits {
  using Value = T;
  static constexpr bool IS_FUTURE = false;
};
template <class T>
struct FutureTraits<IFuture<T>> {
  using Value = T;
  static constexpr bool IS_FUTURE = true;
};
template <class T>
struct FutureTraits<ISettableFuture<T>> : FutureTraits<IFuture<T>> {};

// What a function gives that is called with a T, or without anything when it takes none.
template <class Function, class T>
decltype(auto) CallWith(Function& function, const FutureValue<T>& source) {
  if constexpr (std::is_invocable_v<Function&>) {
    return function();
  } else {
    return function(*source.Value);
  }
}

template <class T>
class IFuture {
 public:
  using Type = T;

  IFuture(std::shared_ptr<FutureValue<T>> state) : _state(std::move(state)) {}

  bool IsDone() const { return _state->IsDone(); }
  std::exception_ptr Exception() const { return _state->Exception(); }
  // The value, or none while there isn't one.
  auto Value() const
    requires(!std::is_void_v<T>)
  {
    return IsDone() ? _state->Value : std::nullopt;
  }

  // Waits for the value, on any thread but the main one, where it must be there already. Throws the future's
  // failure, or TimeoutError.
  T Get(int32_t milliseconds = std::numeric_limits<int32_t>::max()) const {
    _state->Wait(milliseconds);
    return Result(*_state);
  }
  void Cancel() const { Keep()->Fail(std::make_exception_ptr(FutureCancelledException())); }

  // Calls the function with the value, or without it, once there is one. The new future has what the function
  // returns; when that is a future, it completes as that one does.
  template <class Function>
  auto Then(Function function) const {
    using Returned = std::decay_t<decltype(CallWith(function, *_state))>;
    const ISettableFuture<typename FutureTraits<Returned>::Value> next;
    WhenDone([next, function = std::move(function)](const FutureValue<T>& source) mutable {
      if (const auto failure = source.Exception()) return next.SetException(failure);
      next.CompleteWith([&] { return CallWith(function, source); });
    });
    return IFuture<typename FutureTraits<Returned>::Value>(next);
  }

  // Calls the function with the failure. One that returns nothing only looks on, unless it throws: the new future
  // completes as this one does. What else it returns, a value or a future, takes the place of the failure.
  template <class Function>
  IFuture Catch(Function function) const {
    const ISettableFuture<T> next;
    if constexpr (std::is_void_v<std::invoke_result_t<Function&, std::exception_ptr>>) {
      const auto state = _state;
      state->WhenFailed(std::move(function));
      PassTo(next);
    } else {
      WhenDone([next, function = std::move(function)](const FutureValue<T>& source) mutable {
        const auto failure = source.Exception();
        if (!failure) return next.CompleteWith([&] { return Result(source); });
        next.CompleteWith([&] { return function(failure); });
      });
    }
    return next;
  }

  // Runs when all else has, whatever the outcome. What it throws is logged.
  void Finally(std::function<void()> action) const { _state->Finally(std::move(action)); }

  struct Awaiter {
    std::shared_ptr<FutureValue<T>> State;
    bool await_ready() const { return State->IsDone(); }
    void await_suspend(std::coroutine_handle<> waiting) const {
      // The waiting code may go on, or be freed, and this awaiter end, before WhenDone returns.
      const auto state = State;
      state->WhenDone(Engine::Work(waiting));
    }
    T await_resume() const { return Result(*State); }
  };
  Awaiter operator co_await() const { return {_state}; }

  struct promise_type;

 protected:
  // Whom a completion calls may drop the last handle.
  std::shared_ptr<FutureValue<T>> Keep() const { return _state; }

 private:
  template <class U>
  friend class ISettableFuture;

  static T Result(const FutureValue<T>& state) {
    if (const auto failure = state.Exception()) std::rethrow_exception(failure);
    if constexpr (!std::is_void_v<T>) return *state.Value;
  }
  // The state keeps what it is to call, which therefore refers to it without keeping it.
  template <class Call>
  void WhenDone(Call call) const {
    const auto state = _state;
    state->WhenDone(Engine::Work(
        std::function<void()>([source = state.get(), call = std::move(call)]() mutable { call(*source); })));
  }
  void PassTo(const ISettableFuture<T>& next) const {
    WhenDone([next](const FutureValue<T>& source) { next.CompleteWith([&] { return Result(source); }); });
  }

  std::shared_ptr<FutureValue<T>> _state;
};

template <class T>
class ISettableFuture : public IFuture<T> {
 public:
  ISettableFuture() : IFuture<T>(std::make_shared<FutureValue<T>>()) { this->Keep()->AddSource(); }
  ISettableFuture(const ISettableFuture& other) : IFuture<T>(other) { this->Keep()->AddSource(); }
  ISettableFuture& operator=(const ISettableFuture&) = delete;
  ~ISettableFuture() {
    const auto state = this->Keep();
    state->RemoveSource();
  }

  template <class... Value>
  void SetValue(Value&&... value) const {
    this->Keep()->Succeed(std::forward<Value>(value)...);
  }
  void SetException(std::exception_ptr exception) const { this->Keep()->Fail(exception); }

  // With what the function returns or throws; with the outcome of a future that it returns. A future that is done
  // doesn't call it.
  template <class Function>
  void CompleteWith(Function&& function) const {
    using Returned = std::decay_t<decltype(function())>;
    if (this->IsDone()) return;
    try {
      if constexpr (FutureTraits<Returned>::IS_FUTURE) {
        function().PassTo(*this);
      } else if constexpr (std::is_void_v<Returned>) {
        function();
        SetValue();
      } else {
        SetValue(function());
      }
    } catch (...) {
      SetException(std::current_exception());
    }
  }
};

template <class T>
struct FuturePromiseBase {
  ISettableFuture<T> Result;
  IFuture<T> get_return_object() { return Result; }
  std::suspend_never initial_suspend() { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void unhandled_exception() { Result.SetException(std::current_exception()); }
};
template <class T>
struct FuturePromise : FuturePromiseBase<T> {
  void return_value(T value) { this->Result.SetValue(std::move(value)); }
};
template <>
struct FuturePromise<void> : FuturePromiseBase<void> {
  void return_void() { Result.SetValue(); }
};
template <class T>
struct IFuture<T>::promise_type : FuturePromise<T> {};

template <class T>
IFuture<T> CompletedFuture(T value) {
  const ISettableFuture<T> future;
  future.SetValue(std::move(value));
  return future;
}
template <class T>
IFuture<T> FailedFuture(std::exception_ptr exception) {
  const ISettableFuture<T> future;
  future.SetException(exception);
  return future;
}

}  // namespace Kestova
