// The first-time tutorial. Much of the game opens only once it is complete:
//
//   if (FTUE::Instance().IsFTUEComplete()) ...
//
// The server keeps the progress. The start-up fetches it, and what it answers later (setup.cpp) brings it up to date.
// After each start-up, the router has Begin play what the player hasn't completed yet; a run that still goes on from before
// ends with all that it has begun. What steps do is said in step_player.h. Main thread only.
#pragma once
#include <set>

#include "commands/tutorials/ftue_progress.h"
#include "core/singleton/singleton.h"
#include "data/framework/link.h"
#include "data/records/forward.h"
#include "engine/core/listeners.h"
#include "engine/scene/routine.h"
#include "engine/tasks/task.h"
#include "features/tutorials/led_menu.h"

namespace Zal {

class FTUE : public Singleton<FTUE> {
 public:
  // --- Progress. Before the server has told any, that of a new player.
  const FtueProgress& Progress() const { return _progress; }
  void SetFtueProgress(FtueProgress progress);

  bool IsFTUEComplete() const { return _progress.IsComplete; }
  // The player hasn't completed a single step.
  bool IsNew() const { return _progress.CompletedSteps.empty(); }
  bool IsCompleted(const DataLink<FTUEStep>& step) const;

  // Tells the server that the player has completed a step, and waits until it knows.
  Engine::Task<> SaveCompletion(DataLink<FTUEStep> step);

  // --- Playing
  // Plays a tutorial from its first open step on. Calls when all of it is done and the server knows it. When it can't go on, the
  // game is loaded anew; who doesn't get on then either leaves it out for good.
  void Begin(const std::string& tutorialGuid, std::function<void()> whenOver);
  // Leaves it out for good. Calls also when the server doesn't take that: then the next start tries again.
  void Skip(std::function<void()> whenOver);
  // Ends a run with all that it has begun. Nobody is called.
  void CancelBootstrap();
  bool IsPlaying() const { return _run.IsRunning(); }

  // Reports how far the player is within the present step, once each.
  void TrackSubStep(const std::string& name);

  // The player is on his way back into a battle that was interrupted: the next run begins after it.
  bool IsBackInBattle = false;

  // --- For steps
  // Goes on until it ends, or the whole run does.
  void PlayBeside(Engine::Routine routine);
  // Puts right what a step has changed for the rest of the run, however that ends.
  void Afterwards(std::function<void()> putRight) { _afterwards.push_back(std::move(putRight)); }
  // None while nothing is played.
  LedMenu* Menu() { return _menu ? &*_menu : nullptr; }

 private:
  void OnInitialize() override;
  void OnShutDown() override { _listeners.Clear(); }

  Engine::Routine Play(std::function<void()> whenOver);
  Engine::Routine PlaySteps();
  Engine::Task<> LeaveOut(std::function<void()> whenOver);
  Engine::Task<> TellEnd();
  Engine::Task<> TellEndIfPossible();
  void BeginCampaign() const;
  void EndRun();
  bool BeginAnew();
  void Report(const char* how) const;

  FtueProgress _progress;
  std::string _playing;  // the tutorial's GUID
  // Whose tutorial couldn't go on last, and how many of its steps were complete; also after the game was loaded anew.
  static inline std::optional<std::pair<int64_t, size_t>> _failedAfter;
  bool _hasLineReturned = false;  // since the run began

  Engine::RoutineHandle _run;
  std::vector<Engine::RoutineHandle> _besides;
  std::vector<std::function<void()>> _afterwards;
  std::optional<LedMenu> _menu;
  std::string _stepName;                 // of the step that is played, in reports
  int32_t _stepIndex = 0, _subStep = 0;  // steps count from 1 on, with those that were skipped
  std::set<std::string> _trackedSteps;
  Engine::Listeners _listeners;
};

}  // namespace Zal
