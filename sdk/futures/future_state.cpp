#include "sdk/futures/future_state.h"

#include <chrono>

#include "engine/core/error.h"
#include "engine/core/main_thread.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Executor.AbstractExecutor");
  return log;
}

void RunFinalAction(const std::function<void()>& action) {
  try {
    action();
  } catch (...) {
    const auto failure = std::current_exception();
    Log().Error("Failed executing Finally action for a future: " + Engine::Describe(failure), failure);
  }
}

}  // namespace

std::exception_ptr FutureState::Exception() const {
  const std::lock_guard lock(_lock);
  return _exception;
}

void FutureState::Fail(std::exception_ptr exception) {
  Complete([&] {
    const std::lock_guard lock(_lock);
    _exception = exception;
  });
}

void FutureState::Complete(const std::function<void()>& store) {
  if (!Engine::IsMainThread())
    throw Engine::InvalidOperation("A future is completed on the main thread only.");
  if (IsDone()) return;
  store();
  _isDone.store(true, std::memory_order_release);
  if (_exception) {
    for (const ErrorHandler& handler : std::exchange(_errorHandlers, {})) Handle(handler);
  }
  _errorHandlers.clear();
  Settle();
  for (Engine::Work& continuation : std::exchange(_continuations, {})) continuation();
  for (const auto& action : std::exchange(_finalActions, {})) RunFinalAction(action);
}

void FutureState::Settle() {
  const std::lock_guard lock(_lock);
  _isSettled = true;
  _settled.notify_all();
}

// A handler that fails puts its own failure in the place of the future's.
void FutureState::Handle(const ErrorHandler& handler) {
  try {
    handler(Exception());
  } catch (...) {
    const std::lock_guard lock(_lock);
    _exception = std::current_exception();
  }
}

void FutureState::WhenDone(Engine::Work work) {
  if (IsDone()) return work();
  if (CanBeCompleted()) _continuations.push_back(std::move(work));
}

void FutureState::WhenFailed(ErrorHandler handler) {
  if (!IsDone()) {
    if (CanBeCompleted()) _errorHandlers.push_back(std::move(handler));
  } else if (Exception()) {
    Handle(handler);
  }
}

void FutureState::Finally(std::function<void()> action) {
  if (IsDone()) return RunFinalAction(action);
  if (CanBeCompleted()) _finalActions.push_back(std::move(action));
}

void FutureState::RemoveSource() {
  if (--_sources > 0 || IsDone()) return;
  // They may hold this future.
  const auto handlers = std::exchange(_errorHandlers, {});
  const auto continuations = std::exchange(_continuations, {});
  const auto actions = std::exchange(_finalActions, {});
}

void FutureState::Wait(int32_t milliseconds) const {
  if (Engine::IsMainThread()) {
    // Only this thread could complete it, and it would stand still here.
    if (!IsDone()) throw Engine::InvalidOperation("The main thread can't wait for a future.");
    return;
  }
  std::unique_lock lock(_lock);
  if (!_settled.wait_for(lock, std::chrono::milliseconds(milliseconds), [this] { return _isSettled; })) {
    throw Engine::TimeoutError("The future has taken longer than " + std::to_string(milliseconds) + " ms.");
  }
}

}  // namespace Kestova
