#include "engine/tasks/task.h"

#include "engine/core/log.h"

namespace Engine {

bool TaskStateBase::Claim() { return !_claimed.exchange(true); }

bool TaskStateBase::Fail(std::exception_ptr failure) {
  if (!Claim()) return false;
  _failure = failure;
  TaskStatus status = TaskStatus::Failed;
  try {
    std::rethrow_exception(failure);
  } catch (const Cancelled&) {
    status = TaskStatus::Cancelled;
  } catch (...) {
  }
  End(status);
  return true;
}

void TaskStateBase::End(TaskStatus status) {
  std::vector<Work> whenDone;
  {
    std::lock_guard lock(_lock);
    _status.store(status, std::memory_order_release);
    whenDone.swap(_whenDone);
    _ended.notify_all();
  }
  for (Work& work : whenDone) {
    try {
      work();
    } catch (...) {
      LogCaught("Engine.Tasks", "What a task's end called failed: ");
    }
  }
}

void TaskStateBase::WhenDone(Work work) {
  {
    std::lock_guard lock(_lock);
    if (Status() == TaskStatus::Running) {
      if (_sources > 0) _whenDone.push_back(std::move(work));
      return;
    }
  }
  work();
}

void TaskStateBase::RemoveSource() {
  if (--_sources > 0) return;
  std::vector<Work> never;
  {
    std::lock_guard lock(_lock);
    never.swap(_whenDone);
  }
}

void TaskStateBase::Wait() {
  if (Status() != TaskStatus::Running) return;
  std::unique_lock lock(_lock);
  _ended.wait(lock, [this] { return Status() != TaskStatus::Running; });
}

void LogForgottenFailure(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const Cancelled&) {
  } catch (...) {
    LogError("Engine.Tasks", "A task that nobody awaits failed: " + Describe(failure));
  }
}

}  // namespace Engine
