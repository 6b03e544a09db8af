// Work in steps of a frame that keeps its own outcome: whoever ran it asks Continue() instead of catching
// errors. The login is made of these. Main thread only.
//
//   class FetchStatus : public SteppedTask {
//     Engine::Routine RunImpl() override;
//   };
//   co_await SteppedTask::Run(fetch);
//   if (!fetch->Continue()) ...
#pragma once
#include <vector>

#include "engine/scene/routine.h"
#include "engine/tasks/cancellation.h"

namespace OrvexNet {

class SteppedTask {
 public:
  virtual ~SteppedTask() = default;

  // The whole run. Throws InvalidOperation while another one lasts, and waits for one that was cancelled.
  static Engine::Routine Run(Engine::Ptr<SteppedTask> task);
  // Marks the task at once; its routine goes on until it asks Continue().
  virtual void Cancel();
  void Stop() { _isRunning = false; }

  std::exception_ptr Error() const { return _error; }
  // Ends the run. None leaves an earlier error in place.
  void SetError(std::exception_ptr error);
  bool IsError() const { return _error != nullptr; }
  bool IsRunning() const { return _isRunning; }
  bool IsCancelled() const { return _isCancelled; }
  // Whether nothing went wrong.
  bool Continue() const { return !_error && !_isCancelled; }

 protected:
  // Ends when a run can begin. Throws what Run does.
  static Engine::Routine BecomeReady(Engine::Ptr<SteppedTask> task);
  // What it throws becomes the task's outcome.
  virtual Engine::Routine RunImpl() = 0;
  // The beginning of a run: forgets the outcome of the last one.
  virtual void Initialize();
  // Ends as another task did, unless that one did well.
  void CopyTaskState(const SteppedTask& task);
  // Cancelled counts as cancelled, everything else is an error.
  void TakeFailure(std::exception_ptr failure);

 private:
  std::exception_ptr _error;
  bool _isRunning = false;
  // The routine of a run that was stopped early may last longer.
  bool _hasRoutine = false;
  bool _isCancelled = false;
};

// A stepped task around an asynchronous function.
class AsyncTask : public SteppedTask {
 public:
  void Cancel() override;

 protected:
  virtual Engine::Task<> RunImplAsync(Engine::CancellationToken token) = 0;
  Engine::Routine RunImpl() override;

 private:
  Engine::CancellationSource _cancel;
};

// Runs tasks in turn, up to the first that fails or is cancelled, and ends as that one did.
class TaskSequence : public SteppedTask {
 public:
  // These throw InvalidOperation while the sequence runs.
  void Add(Engine::Ptr<SteppedTask> task);
  void Remove(const Engine::Ptr<SteppedTask>& task);
  void Clear();
  // Cancels all its tasks while it runs.
  void Cancel() override;
  // The one that was started last, or none.
  const Engine::Ptr<SteppedTask>& CurrentTask() const { return _current; }

 protected:
  Engine::Routine RunImpl() override;

 private:
  void CheckIdle(const char* change) const;

  std::vector<Engine::Ptr<SteppedTask>> _tasks;
  Engine::Ptr<SteppedTask> _current;
};

// A task gave up waiting.
class TaskTimeoutException : public Engine::Error {
 public:
  explicit TaskTimeoutException(const std::type_info& taskType, std::exception_ptr cause = nullptr);
  const std::type_info& TaskType;
};

}  // namespace OrvexNet
