// Counts down to a new game day, which the developers' server then begins at once. It goes on when the menus are closed.
// There once, in developers' clients only.
#pragma once
#include <algorithm>

#include "core/singleton/component_singleton.h"

namespace Zal {

class Cheat_DailyResetManager : public ComponentSingleton<Cheat_DailyResetManager> {
 public:
  // In seconds. What is negative counts as none.
  int64_t RemainingTime() const { return _timeToWait; }
  void SetRemainingTime(int64_t seconds) { _timeToWait = std::max<int64_t>(seconds, 0); }
  bool IsRunning() const { return _timerRoutine.IsRunning(); }
  // Goes on with the time that is left. Without any, the day begins at once.
  void StartTimer();
  // The time that is left stays.
  void StopTimer() { _timerRoutine.Stop(); }

 private:
  Engine::Routine RunTimer();

  Engine::RoutineHandle _timerRoutine;
  int64_t _timeToWait = 0;
};

}  // namespace Zal
