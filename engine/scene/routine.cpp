#include "engine/scene/routine.h"

#include "engine/core/log.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"

namespace Engine {

Routines::~Routines() = default;

RoutineHandle Routines::Start(Routine routine) {
  return Start(std::move(routine), std::make_shared<RoutineRun>());
}

RoutineHandle Routines::Start(Routine routine, Component& owner) {
  auto run = std::make_shared<RoutineRun>();
  run->Owner = owner;
  run->HasOwner = true;
  return Start(std::move(routine), std::move(run));
}

RoutineHandle Routines::Start(Routine routine, std::shared_ptr<RoutineRun> run) {
  routine._handle.promise().Run = run.get();
  run->Innermost = routine._handle;
  _started.push_back(std::make_unique<Started>(std::move(routine), run));
  _resuming++;
  Step(*run);
  _resuming--;
  Forget();
  return RoutineHandle(std::move(run));
}

void Routines::StopThoseOf(const Component& owner) {
  for (const auto& started : _started) {
    if (started->Run->HasOwner && started->Run->Owner.Get() == &owner) started->Run->IsStopped = true;
  }
  Forget();
}

void Routines::ResumeForFrame() { Resume(&Routines::IsDueInFrame); }
void Routines::ResumeForFixedStep() { Resume(&Routines::IsDueInFixedStep); }
void Routines::ResumeForFrameEnd() { Resume(&Routines::IsDueAtFrameEnd); }

void Routines::Resume(bool (Routines::*isDue)(RoutineRun&) const) {
  _resuming++;
  // Routines started meanwhile have run up to their first wait already.
  const size_t count = _started.size();
  for (size_t i = 0; i < count; i++) {
    RoutineRun& run = *_started[i]->Run;
    if (run.HasOwner && !run.Owner) run.IsStopped = true;
    if (run.IsStopped || run.IsEnded || run.IsRunning) continue;
    bool due = false;
    try {
      due = (this->*isDue)(run);
    } catch (...) {  // a condition that throws ends its routine
      run.Failure = std::current_exception();
      run.IsEnded = true;
    }
    if (due) Step(run);
  }
  _resuming--;
  Forget();
}

bool Routines::IsDueInFrame(RoutineRun& run) const {
  if (run.PausedInFrame == _clock.Frame()) return false;
  switch (run.WaitsFor.Kind) {
    case WaitKind::Frame:
      return true;
    case WaitKind::Seconds:
      return _clock.Time() >= run.Due;
    case WaitKind::UnscaledSeconds:
      return _clock.UnscaledTime() >= run.Due;
    case WaitKind::Condition:
      return run.WaitsFor.IsOver();
    default:
      return false;
  }
}
bool Routines::IsDueInFixedStep(RoutineRun& run) const { return run.WaitsFor.Kind == WaitKind::FixedStep; }
bool Routines::IsDueAtFrameEnd(RoutineRun& run) const { return run.WaitsFor.Kind == WaitKind::FrameEnd; }

void Routines::Step(RoutineRun& run) {
  run.IsRunning = true;
  std::exchange(run.Innermost, nullptr).resume();
  run.IsRunning = false;
  run.PausedInFrame = _clock.Frame();
  const bool scaled = run.WaitsFor.Kind == WaitKind::Seconds;
  run.Due = (scaled ? _clock.Time() : _clock.UnscaledTime()) + run.WaitsFor.Seconds;
}

// Frees what has ended, unless a step higher up still walks the list or runs the routine.
void Routines::Forget() {
  if (_resuming > 0) return;
  std::vector<std::unique_ptr<Started>> ended;
  for (auto& started : _started) {
    if (started->Run->IsEnded || started->Run->IsStopped) ended.push_back(std::move(started));
  }
  std::erase(_started, nullptr);
  for (const auto& started : ended) {
    if (!started->Run->Failure) continue;
    const std::string whose = started->Run->Owner ? started->Run->Owner->Path() + ": " : "";
    LogMistake("Engine.Routines", whose + "a routine failed: " + Describe(started->Run->Failure));
  }
}

}  // namespace Engine
