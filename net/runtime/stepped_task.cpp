#include "net/runtime/stepped_task.h"

#include <algorithm>

#include "base/values/text.h"

namespace OrvexNet {

namespace {

std::string Named(std::string_view pattern, const std::type_info& type) {
  return Orvex::Format(pattern, Engine::ReadableTypeName(type.name()));
}

}  // namespace

Engine::Routine SteppedTask::BecomeReady(Engine::Ptr<SteppedTask> task) {
  const SteppedTask& self = *task;
  if (self._isRunning)
    throw Engine::InvalidOperation(Named("Task of type \"{0}\" is already running.", typeid(self)));
  while (self._hasRoutine) co_await Engine::NextFrame();
}

Engine::Routine SteppedTask::Run(Engine::Ptr<SteppedTask> task) {
  co_await BecomeReady(task);
  SteppedTask& self = *task;
  self.Initialize();

  // Ends the run also when the routine is stopped.
  struct Running {
    explicit Running(SteppedTask& task) : Task(task) { Task._hasRoutine = true; }
    ~Running() { Task._hasRoutine = Task._isRunning = false; }
    SteppedTask& Task;
  } const running(self);
  try {
    co_await self.RunImpl();
  } catch (...) {
    self.TakeFailure(std::current_exception());
  }
}

void SteppedTask::Initialize() {
  _error = nullptr;
  _isRunning = true;
  _isCancelled = false;
}

void SteppedTask::Cancel() {
  _isRunning = false;
  _isCancelled = true;
}

void SteppedTask::SetError(std::exception_ptr error) {
  if (error) _error = error;
  _isRunning = false;
}

void SteppedTask::CopyTaskState(const SteppedTask& task) {
  if (task.IsCancelled()) {
    Cancel();
  } else if (task.IsError()) {
    SetError(task.Error());
  }
}

void SteppedTask::TakeFailure(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const Engine::Cancelled&) {
    _isCancelled = true;
  } catch (...) {
    SetError(failure);
  }
}

Engine::Routine AsyncTask::RunImpl() {
  _cancel = Engine::CancellationSource();
  co_await RunImplAsync(_cancel.Token());
}

void AsyncTask::Cancel() {
  _cancel.Cancel();
  SteppedTask::Cancel();
}

Engine::Routine TaskSequence::RunImpl() {
  // The list may change as soon as the sequence is cancelled.
  const std::vector<Engine::Ptr<SteppedTask>> tasks = _tasks;
  for (const Engine::Ptr<SteppedTask>& task : tasks) {
    _current = task;
    co_await Run(task);
    if (task->Continue()) continue;
    CopyTaskState(*task);
    co_return;
  }
}

void TaskSequence::CheckIdle(const char* change) const {
  if (!IsRunning()) return;
  throw Engine::InvalidOperation(Named("Task sequence of type \"{0}\" is running; cannot ", typeid(*this)) +
                                 change + ".");
}

void TaskSequence::Add(Engine::Ptr<SteppedTask> task) {
  CheckIdle("add task");
  _tasks.push_back(std::move(task));
}

void TaskSequence::Remove(const Engine::Ptr<SteppedTask>& task) {
  CheckIdle("remove task");
  const auto place = std::ranges::find(_tasks, task);
  if (place != _tasks.end()) _tasks.erase(place);
}

void TaskSequence::Clear() {
  CheckIdle("clear");
  _tasks.clear();
  _current = nullptr;
}

void TaskSequence::Cancel() {
  if (IsRunning()) {
    for (const Engine::Ptr<SteppedTask>& task : _tasks) task->Cancel();
  }
  SteppedTask::Cancel();
}

TaskTimeoutException::TaskTimeoutException(const std::type_info& taskType, std::exception_ptr cause)
    : Error(Named("Task of type \"{0}\" timed out.", taskType), cause), TaskType(taskType) {}

}  // namespace OrvexNet
