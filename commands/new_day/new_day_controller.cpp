#include "commands/new_day/new_day_controller.h"

#include "commands/framework/ask.h"
#include "commands/new_day/daily_limits.h"
#include "commands/new_day/start_new_day.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

void NewDayController::OnEnabled() {
  _listeners.Add(EventDelegate::DawnOfANewDay, [this](bool) { _isWaitingForNewDay = false; });
  // What the former session was asked for may never be answered.
  _listeners.Add(EventDelegate::BootstrapStartEvent, [this](const auto&) { _isWaitingForNewDay = false; });
}

void NewDayController::OnFrame() {
  constexpr double PAUSE = 30;  // seconds
  const double now = GetWorld().Clock.UnscaledTime();
  if (_isWaitingForNewDay || now < _nextRequest || !PlayerSave::IsValid() ||
      !NetworkTimer::IsServerTimeAvailable())
    return;
  const auto& today = PlayerSave::Instance().Get<DailyLimitsSave>();
  const bool isKnown = today.DailyTimeStamp != 0;
  if (!isKnown || NetworkTimer::GetServerTime() <= today.GetNextResetTimeInMillisec()) return;
  _isWaitingForNewDay = true;
  _nextRequest = now + PAUSE;
  Ask(StartNewDay_Request()).Forget();
}

}  // namespace Zal
