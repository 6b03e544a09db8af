#include "features/daily_login/daily_login_manager.h"

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "data/framework/running_game.h"
#include "engine/scene/routine.h"
#include "events/live_event_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

constexpr int ATTEMPTS = 4;
constexpr float DAILY_RESET_DELAY = 1;

bool IsVip() { return RunningGame::Current().HasActiveSubscription(); }

}  // namespace

DailyLoginSave& DailyLoginManager::Save() { return PlayerSave::Instance().Get<DailyLoginSave>(); }

bool DailyLoginManager::IsOpen() {
  return !RunningGame::Current().IsSwitchedOff("daily_login") && Save().IsValid();
}

bool DailyLoginManager::HasRewardsAvailable() {
  return IsOpen() &&
         (Save().IsGridRewardReady(NetworkTimer::GetServerTime()) || Save().ReadyBigGift(IsVip()));
}

void DailyLoginManager::Replace(const DailyLoginSave& save) {
  PlayerSave::Instance().Set(save);
  EventDelegate::FireDailyLoginSaveRefreshed();
}

void DailyLoginManager::OnEnabled() {
  _listeners.Add(EventDelegate::DailyLoginSaveRefreshed, this, &DailyLoginManager::Refresh);
  // His first gift is ready then.
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent, [this](bool isComplete) {
    if (isComplete) Renew();
  });
}

void DailyLoginManager::Refresh() {
  const int64_t reset = DailyLoginSave::GetDailyReset(NetworkTimer::GetServerTime());
  _untilTomorrow = NetworkTimer::CreateFromTimestamp(reset + Orvex::MS_PER_DAY);
  CallToActionHelper::ShowDailyGift(HasRewardsAvailable());
}

void DailyLoginManager::OnFrame() {
  if (!_untilTomorrow || !_untilTomorrow->IsDone()) return;
  Refresh();
  Renew();
}

void DailyLoginManager::Renew() {
  StopRoutines();
  Start(AskUntilAnswered());
}

Engine::Routine DailyLoginManager::AskUntilAnswered() {
  for (int i = 0; i < ATTEMPTS; i++) {
    if (i > 0) co_await Engine::UnscaledSeconds(DAILY_RESET_DELAY);
    const auto answer = co_await Ask(GetDailyLoginDailyReset_Request());
    if (HasSucceeded(answer)) co_return;
  }
}

}  // namespace Zal
