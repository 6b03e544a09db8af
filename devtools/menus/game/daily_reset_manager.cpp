#include "devtools/menus/game/daily_reset_manager.h"

#include "commands/new_day/start_new_day.h"
#include "devtools/framework/cheat.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void Cheat_DailyResetManager::StartTimer() {
  StopTimer();
  _timerRoutine = Start(RunTimer());
}

Engine::Routine Cheat_DailyResetManager::RunTimer() {
  for (; _timeToWait > 0; _timeToWait--) co_await Engine::UnscaledSeconds(1);
  StartNewDay_Request request;
  request.IsCheat = true;
  SendCheat(request).Forget();
  ToasterNotificationCenter::Instance().PostLocalizedText("Force start new day");
}

}  // namespace Zal
