// The first-time tutorial. Much of the game opens only once it is complete:
//
//   if (FTUE::Instance().IsFTUEComplete()) ...
//
// The server keeps the progress. The start-up fetches it, and the tutorial commands (tutorial_commands.h)
// bring it up to date. Main thread only.
#pragma once
#include "commands/tutorials/ftue_progress.h"
#include "core/singleton/singleton.h"
#include "data/framework/link.h"
#include "data/records/forward.h"
#include "engine/tasks/task.h"

namespace Zal {

class FTUE : public Singleton<FTUE> {
 public:
  // Before the server has told any, that of a new player.
  const FtueProgress& Progress() const { return _progress; }
  void SetFtueProgress(FtueProgress progress) { _progress = std::move(progress); }

  bool IsFTUEComplete() const { return _progress.IsComplete; }
  // The player hasn't completed a single step.
  bool IsNew() const { return _progress.CompletedSteps.empty(); }
  bool IsCompleted(const DataLink<FTUEStep>& step) const;

  // Tells the server that the player has completed a step, and waits until it knows.
  Engine::Task<> SaveCompletion(DataLink<FTUEStep> step);

 private:
  FtueProgress _progress;
};

}  // namespace Zal
