// Routines: code that pauses across frames. It runs at once up to its first wait:
//
//   Routine Blink(Ref<Image> image) {            // parameters by value: they outlive the caller
//     co_await Seconds(0.5f);                    // game time; UnscaledSeconds for real time
//     image->SetEnabled(false);
//     co_await NextFrame();                      // also EndOfFrame(), FixedStep()
//     co_await Until([image] { return image->Owner().IsActive(); });
//     co_await OtherRoutine();                   // goes on in the same step in which the other ends
//     const int count = co_await someTask;       // a Task, when it has ended
//   }
//
// Components start routines with Component::Start, everything else on the world's Routines. A wait lasts until
// at least the next frame, except EndOfFrame, FixedStep and one for something that is already there. Stopping a
// routine ends those that it awaits, too.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/ref.h"
#include "engine/tasks/task.h"

namespace Engine {

class Clock;
class Component;

enum class WaitKind : uint8_t { Frame, FrameEnd, FixedStep, Seconds, UnscaledSeconds, Condition };

// What a paused routine waits for.
struct Wait {
  WaitKind Kind = WaitKind::Frame;
  double Seconds = 0;
  std::function<bool()> IsOver;
};

// One started routine with those that it awaits, of which the innermost goes on first.
struct RoutineRun {
  std::coroutine_handle<> Innermost;
  Wait WaitsFor;
  uint64_t PausedInFrame = 0;
  double Due = 0;
  bool IsRunning = false;
  bool IsStopped = false;
  bool IsEnded = false;
  std::exception_ptr Failure;
  Ref<Component> Owner;
  bool HasOwner = false;
};

class [[nodiscard]] Routine {
 public:
  struct promise_type {
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    auto final_suspend() noexcept {
      struct GoOnWithWhoAwaits {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
          promise_type& promise = ended.promise();
          if (promise.AwaitedBy) return promise.AwaitedBy;
          promise.Run->IsEnded = true;
          promise.Run->Failure = promise.Failure;
          return std::noop_coroutine();
        }
        void await_resume() noexcept {}
      };
      return GoOnWithWhoAwaits{};
    }
    void return_void() {}
    void unhandled_exception() { Failure = std::current_exception(); }

    // Routines wait for frames, conditions, other routines and tasks.
    auto await_transform(Wait wait) {
      struct Pause {
        promise_type& Promise;
        Wait WaitsFor;
        bool await_ready() { return WaitsFor.Kind == WaitKind::Condition && WaitsFor.IsOver(); }
        void await_suspend(std::coroutine_handle<> paused) {
          Promise.Run->Innermost = paused;
          Promise.Run->WaitsFor = std::move(WaitsFor);
        }
        void await_resume() {}
      };
      return Pause{*this, std::move(wait)};
    }
    auto await_transform(Routine routine);
    template <class T>
    auto await_transform(Task<T> task) {
      struct PauseForTask {
        promise_type& Promise;
        Task<T> Awaited;
        bool await_ready() { return Awaited.IsDone(); }
        void await_suspend(std::coroutine_handle<> paused) {
          Promise.Run->Innermost = paused;
          Promise.Run->WaitsFor = {WaitKind::Condition, 0, [task = Awaited] { return task.IsDone(); }};
        }
        T await_resume() { return Awaited.Result(); }
      };
      return PauseForTask{*this, std::move(task)};
    }

    RoutineRun* Run = nullptr;
    std::coroutine_handle<> AwaitedBy;
    std::exception_ptr Failure;
  };

  Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(_handle, other._handle);
    return *this;
  }
  ~Routine() {
    if (_handle) _handle.destroy();
  }

 private:
  friend class Routines;
  explicit Routine(std::coroutine_handle<promise_type> handle) : _handle(handle) {}
  std::coroutine_handle<promise_type> _handle;
};

inline auto Routine::promise_type::await_transform(Routine routine) {
  struct RunWithin {
    promise_type& Promise;
    Routine Awaited;
    bool await_ready() { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> awaiting) {
      Awaited._handle.promise().Run = Promise.Run;
      Awaited._handle.promise().AwaitedBy = awaiting;
      return Awaited._handle;
    }
    void await_resume() {
      if (std::exception_ptr failure = Awaited._handle.promise().Failure) std::rethrow_exception(failure);
    }
  };
  return RunWithin{*this, std::move(routine)};
}

inline Wait NextFrame() { return {WaitKind::Frame, 0, nullptr}; }
inline Wait EndOfFrame() { return {WaitKind::FrameEnd, 0, nullptr}; }
inline Wait FixedStep() { return {WaitKind::FixedStep, 0, nullptr}; }
inline Wait Seconds(double seconds) { return {WaitKind::Seconds, seconds, nullptr}; }
inline Wait UnscaledSeconds(double seconds) { return {WaitKind::UnscaledSeconds, seconds, nullptr}; }
// Goes on in the first frame in which the condition holds; at once when it holds already.
inline Wait Until(std::function<bool()> isOver) { return {WaitKind::Condition, 0, std::move(isOver)}; }

// A started routine. Dropping the handle doesn't stop it.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsRunning() const { return _run && !_run->IsEnded && !_run->IsStopped; }
  // A routine that stops itself ends at its next wait.
  void Stop() {
    if (_run) _run->IsStopped = true;
  }

 private:
  friend class Routines;
  explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : _run(std::move(run)) {}
  std::shared_ptr<RoutineRun> _run;
};

// All started routines of a world.
class Routines {
 public:
  explicit Routines(const Clock& clock) : _clock(clock) {}
  ~Routines();

  // Runs until it ends or is stopped, also across scenes.
  RoutineHandle Start(Routine routine);
  RoutineHandle Start(Routine routine, Component& owner);
  void StopThoseOf(const Component& owner);

  // The world calls these at their places in the frame.
  void ResumeForFrame();
  void ResumeForFixedStep();
  void ResumeForFrameEnd();

 private:
  struct Started {
    Routine Outermost;
    std::shared_ptr<RoutineRun> Run;
  };
  RoutineHandle Start(Routine routine, std::shared_ptr<RoutineRun> run);
  void Resume(bool (Routines::*isDue)(RoutineRun&) const);
  bool IsDueInFrame(RoutineRun& run) const;
  bool IsDueInFixedStep(RoutineRun& run) const;
  bool IsDueAtFrameEnd(RoutineRun& run) const;
  void Step(RoutineRun& run);
  void Forget();

  const Clock& _clock;
  std::vector<std::unique_ptr<Started>> _started;
  int _resuming = 0;
};

}  // namespace Engine
