#include <algorithm>
#include <array>

#include "base/values/units_of_time.h"
#include "commands/returning/returning_cheats.h"
#include "data/records/resources/reward_track_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/store/store_menus.h"
#include "engine/scene/world.h"
#include "events/cheat_events.h"
#include "events/store_events.h"
#include "features/returning/welcome_back.h"
#include "session/player/player_save.h"
#include "store/purchases/purchase.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;
using Orvex::MS_PER_MINUTE;
using Orvex::MS_PER_SECOND;

namespace {

std::optional<WBReturnerPass>& Pass() { return PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass; }

// --- How long a day is

struct WelcomeDay {
  int64_t Milliseconds = 0;  // 0 until the server has told
};
WelcomeDay& Day() { return Engine::World::Current().Get<WelcomeDay>(); }

struct Unit {
  const char* Name;
  int64_t Milliseconds;
};
constexpr std::array<Unit, 4> UNITS = {
    {{"Seconds", MS_PER_SECOND}, {"Minutes", MS_PER_MINUTE}, {"Hours", MS_PER_HOUR}, {"Days", MS_PER_DAY}}};

void SetDay(int64_t milliseconds) {
  Cheat_SetWBTimeDivider_Request request;
  request.TimeDivider = milliseconds;
  SendCheat(request).Forget();
}

void ListUnits(DebugMenu& menu) {
  const auto unit = std::ranges::find(UNITS, Day().Milliseconds, &Unit::Milliseconds);
  menu.Value("Days are counted in", unit == UNITS.end() ? "" : unit->Name);
  std::vector<DebugEntry::Action> actions;
  for (const Unit& each : UNITS)
    actions.push_back({each.Name, [length = each.Milliseconds] { SetDay(length); }});
  menu.Buttons(std::move(actions));
}

// --- The pass

// As many points as a step has are the next step, and less than none the one before. There is none before the first.
void SetProgress(int64_t step, int64_t points) {
  const WBReturnerPass& pass = *Pass();
  if (points >= pass.PointsPerStep) {
    step++;
    points = 0;
  }
  if (points < 0) {
    points = step > 0 ? pass.PointsPerStep - 1 : 0;
    step--;
  }
  Cheat_AdjustReturnerPassProgress_Request request;
  request.StepValue = int32_t(std::clamp<int64_t>(step, 0, pass.GetStepCount())) - pass.CurrentStepIndex;
  request.PointsValue = int32_t(points) - pass.CurrentMissionPoints;
  SendCheat(request).Forget();
}

void CollectStep(const std::string& track, int32_t step) {
  CollectReturnerPassReward_Request request;
  request.RewardTrackGuid = track;
  request.RewardIndex = step;
  SendCheat(request).Forget();
}

std::string StateOf(WBReturnerPass& pass, const std::string& track, int32_t step) {
  if (!pass.FindStep(track, step)) return "-";
  if (pass.CollectedOf(track).contains(std::to_string(step))) return "collected";
  return pass.CanCollect(track, step) ? "ready" : "locked";
}

struct WelcomeBackMenuState {
  bool HasAskedForDay = false;
  DebugMenu::TableState Steps;
};

void ListSteps(DebugMenu& menu) {
  WBReturnerPass& pass = *Pass();
  WelcomeBackMenuState& chosen = menu.Keep<WelcomeBackMenuState>();
  std::vector<DebugMenu::Line> lines;
  for (int32_t step = 0; step < pass.GetStepCount(); step++)
    lines.push_back({std::to_string(step),
                     {std::to_string(step), StateOf(pass, pass.FreeRewardTrackGuid, step),
                      StateOf(pass, pass.PaidRewardTrackGuid, step)}});
  menu.Table(chosen.Steps, {"Step", "Free track", "Paid track"}, std::move(lines));
  if (chosen.Steps.Chosen.empty()) return;
  const int32_t step = std::stoi(chosen.Steps.Chosen);
  menu.Buttons({{"Collect free", [step] { CollectStep(Pass()->FreeRewardTrackGuid, step); }},
                {"Collect paid", [step] { CollectStep(Pass()->PaidRewardTrackGuid, step); }}});
}

void BuyPass() {
  if (const auto item = WelcomeBackManager::PaidTrack())
    Buy(item,
        {.Context = TrackingContextType::WelcomeBack, .SubContext = TrackingSubContextType::ReturnerPass})
        .Forget();
}

void ListPass(DebugMenu& menu) {
  const WBReturnerPass& pass = *Pass();
  menu.Number("Step", pass.CurrentStepIndex,
              [](int64_t step) { SetProgress(step, Pass()->CurrentMissionPoints); });
  menu.Number("Points of " + std::to_string(pass.PointsPerStep), pass.CurrentMissionPoints,
              [](int64_t points) { SetProgress(Pass()->CurrentStepIndex, points); });
  menu.Switch("Has the paid track", pass.PlayerOwnsPass, [](bool ownsPass) {
    Cheat_SetPaidPassState_Request request;
    request.OwnsPass = ownsPass;
    SendCheat(request).Forget();
  });
  menu.Buttons(
      {{"Buy it", &BuyPass}, {"Reset pass", [] { SendCheat(Cheat_ResetReturnerPass_Request()).Forget(); }}});
  ListSteps(menu);
}

// --- What the server answers

void TakeOver(const ReturnerPass_Response& answer) {
  if (!answer.ReturnerPass) return;
  Pass() = answer.ReturnerPass;
  EventDelegate::FireReturnerPassUpdatedEvent(New<WBReturnerPass>(*answer.ReturnerPass));
}

// It begins anew, or is his as if he had bought it.
void TakeOverBought(const ReturnerPass_Response& answer) {
  TakeOver(answer);
  EventDelegate::FireBuyReturnerPassEvent(Pass() && Pass()->PlayerOwnsPass);
  EventDelegate::FireCheatAdjustReturnerPassProgress();
}

}  // namespace

void ShowWelcomeBackMenu(DebugMenu& menu) {
  if (!std::exchange(menu.Keep<WelcomeBackMenuState>().HasAskedForDay, true))
    Ask(Cheat_GetWBTimeDivider_Request()).Forget();
  ListUnits(menu);
  menu.Heading("Returner pass");
  if (!Pass()) return menu.Value("Pass", "none: who was away for 14 days gets one");
  ListPass(menu);
}

void DefineWelcomeBackCheats(Engine::World& world) {
  DefineCheat<Cheat_AdjustReturnerPassProgress_Request>(
      world, [](const Cheat_AdjustReturnerPassProgress_Response& answer) {
        TakeOver(answer);
        EventDelegate::FireCheatAdjustReturnerPassProgress();
      });
  DefineCheat<Cheat_ResetReturnerPass_Request>(
      world, [](const Cheat_ResetReturnerPass_Response& answer) { TakeOverBought(answer); });
  DefineCheat<Cheat_SetPaidPassState_Request>(
      world, [](const Cheat_SetPaidPassState_Response& answer) { TakeOverBought(answer); });
  DefineCheat<Cheat_GetWBTimeDivider_Request>(
      world, [](const Cheat_GetWBTimeDivider_Response& answer) { Day().Milliseconds = answer.TimeDivider; });
  DefineCheat<Cheat_SetWBTimeDivider_Request>(
      world, [](const Cheat_SetWBTimeDivider_Request& request, const Cheat_SetWBTimeDivider_Response&) {
        Day().Milliseconds = request.TimeDivider;
      });
  RaiseWithAnswers<Cheat_GetWBTimeDivider_Request>(world, &EventDelegate::FireWBTimeDividerRetrieved);
  RaiseWithAnswers<Cheat_SetWBTimeDivider_Request>(world, &EventDelegate::FireSetWBTimeDivider);
}

}  // namespace Zal
