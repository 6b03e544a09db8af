// A step of the playback: shows something that the server has decided. The frame sequencer has the steps in their order
// and advances one at a time, once a frame, until it says that it is done. While the client catches up with a match,
// steps are completed at once: then the battle must look as if they had been played. So is a step that fails, or that
// waits for something that never comes: no battle hangs on what is only shown.
//
//   class IntendedRemoveUnit : public IntendedAction { … };   // board_steps.h
//
// What is told in a moment, without anything to wait for, is a function (notices.h).
#pragma once
#include <optional>
#include <utility>

#include "battle/forward.h"
#include "core/params/parameters.h"
#include "engine/core/listeners.h"

namespace Zal {

using Engine::Ptr;

enum class ExecutionStatus : int32_t { ToBeExecuted, Executing, Executed };

class IntendedAction : public Engine::Object {
 public:
  IntendedAction();

  const int32_t Id;  // counts up through all matches
  ExecutionStatus Status() const { return _status; }

  // One frame: begins when it may, or goes on.
  void UpdateAction();
  void CompleteAtOnce();
  virtual bool CanForceCompletion() const { return true; }

  // Whether an ability or a wait was chosen, in contrast to what answers one; none for other steps.
  virtual std::optional<bool> IsMainAbility() const { return std::nullopt; }
  // Changes whenever the playback has moved on.
  std::pair<int32_t, int32_t> Progress() const { return {Id, _moves}; }
  // For the log of what is queued.
  std::string DebugInfo() const;

 protected:
  virtual bool CanExecute() { return true; }
  virtual void Execute() = 0;
  virtual void UpdateExecution() {}
  // Leaves the battle as if the step had been played.
  virtual void ForceCompletionImpl() {}
  // The step is done. Those that override it call it last; a second call changes nothing.
  virtual void FinalizeExecution() {
    _status = ExecutionStatus::Executed;
    _listeners.Clear();
  }
  virtual std::string Describe() const { return ""; }
  // A part of the step has been shown. Those that have several may take longer together.
  void MoveOn() {
    ++_moves;
    _waited = 0;
  }

  Engine::Listeners _listeners;  // until the step is done

 private:
  void Advance();

  ExecutionStatus _status = ExecutionStatus::ToBeExecuted;
  int32_t _moves = 0;
  float _waited = 0;  // seconds of the game, since it moved on
};

}  // namespace Zal
