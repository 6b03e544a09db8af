#include "base/values/numbers.h"
#include "base/values/time.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "data/framework/running_game.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/battles/battle_menus.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

using State = DailyBattleIncubator::State;

std::string AgeOf(const DailyBattleIncubator& incubator) {
  const auto age = Orvex::TimeSpan::FromMilliseconds(NetworkTimer::GetServerTime() - incubator.EarnedTime);
  const auto rounded = [](double amount) { return std::to_string(int64_t(Orvex::RoundHalfToEven(amount))); };
  if (age.TotalDays() >= 1) return rounded(age.TotalDays()) + " days";
  if (age.TotalHours() >= 1) return rounded(age.TotalHours()) + " hours";
  return age.TotalMinutes() < 1 ? std::to_string(age.Seconds()) + " secs"
                                : std::to_string(age.Minutes()) + " mins";
}

std::string TextOf(const DailyBattleIncubator& incubator, bool isFirst) {
  const std::string earned = incubator.EarnedTime > 0 ? "earned " + AgeOf(incubator) + " ago, " : "";
  switch (incubator.CollectingState()) {
    case State::New:
    case State::PointCollect:
      return earned + (isFirst ? "progress - " : "waiting - ") + std::to_string(incubator.CurrentPoints) +
             "/" + std::to_string(DailyBattleIncubator::RequiredPoints());
    case State::Cooldown:
      return earned + "cooldown";
    default:
      return "empty";
  }
}

void SetPoints(int64_t points) {
  SetDailyBattleIncubator_Request request;
  request.Points = points;
  SendCheat(request).Forget();
}

void RemoveFirst() {
  SetDailyBattleIncubator_Request request;
  request.ResetDailyIncubator = true;
  SendCheat(request).Forget();
}

void Open() {
  OpenDailyBattleIncubator_Request request;
  request.IsSubscribed = RunningGame::Current().HasActiveSubscription();
  Ask(request).Forget();
}

}  // namespace

void ShowDailyIncubatorMenu(DebugMenu& menu) {
  const auto& save = PlayerSave::Instance().Get<DailyBattleIncubatorSave>();
  for (size_t i = 0; i < save.DailyBattleIncubatorList.size(); i++)
    menu.Value(std::to_string(i), TextOf(*save.DailyBattleIncubatorList[i], i == 0));
  const auto first = save.Current();
  const State state = first ? first->CollectingState() : State::Empty;
  const bool isActive = state == State::New || state == State::PointCollect;
  if (isActive && !first->IsFull()) menu.Number("Points", first->CurrentPoints, &SetPoints, {1, 10});
  if (isActive && first->IsFull()) menu.Button("Open", &Open);
  menu.Button("Remove the first one", &RemoveFirst);
}

}  // namespace Zal
