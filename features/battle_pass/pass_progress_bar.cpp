#include "features/battle_pass/pass_progress_bar.h"

#include <cmath>

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_element.h"
#include "events/mission_events.h"
#include "events/store_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 860, HEIGHT = 64;

float StepsOf(const BattlePassEvent& season, const BattlePassSave& save) {
  const int32_t step = save.CurrentStepIndex;
  return float(step) +
         (step >= season.GetStepCount() ? 0 : float(save.Experience) / float(season.GetPointsNeeded(step)));
}

// White is that of all bars.
Engine::Colour ColourFor(const BattlePassEvent& season, const BattlePassSave& save) {
  const auto next = size_t(save.CurrentStepIndex);
  const auto steps = season.GetSteps();
  if (RunningGame::Current().HasActiveSubscription()) return Engine::Hex(0xFFC94D);
  return next < steps.size() && steps[next]->BonusStep ? Engine::Hex(0xB98CFF) : Engine::Colour();
}

}  // namespace

void PassProgressBar::Describe(Engine::Fields& fields) {
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
}

void PassProgressBar::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  _progressBar->Type = Engine::ImageType::Filled;
  PutPart(_progressBar->Owner(), {}, {WIDTH, HEIGHT});
  PutPart(_progressText->Owner(), {}, {WIDTH - 40, HEIGHT});
  _progressText->Alignment = Engine::TextAlignment::Centre;
}

void PassProgressBar::OnEnabled() {
  _shown = -1;
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [this](auto) { Refresh(); });
  Refresh();
}

std::string PassProgressBar::TextFor(const BattlePassEvent& season, const BattlePassSave& save) {
  const int32_t step = save.CurrentStepIndex;
  if (season.IsOver()) return Localize("IDS_PASS_SEASON_OVER_GENERIC");
  if (step >= season.GetStepCount()) return Localize("IDS_PASS_COMPLETE");
  return Localize("IDS_PASS_PROGRESS", {save.Experience, season.GetPointsNeeded(step), step + 1});
}

void PassProgressBar::ShowFormer(const BattlePassSave& former) {
  const auto season = BattlePassManager::Season();
  if (!season) return;
  StopRoutines();
  _countsUp = true;
  ShowFill(StepsOf(*season, former));
}

void PassProgressBar::Refresh() {
  const auto season = BattlePassManager::Season();
  if (!season) return;
  const BattlePassSave& save = BattlePassManager::Save();
  _progressBar->Colour = ColourFor(*season, save);
  if (!_countsUp) _progressText->SetText(TextFor(*season, save));
  const float reached = StepsOf(*season, save);
  const float from = _shown;
  StopRoutines();
  if (from < 0 || from >= reached) return ShowFill(reached);
  Start(Animate(FILL_TIME, Easing::QuadEaseInOut,
                [this, from, reached](float progress) { ShowFill(from + (reached - from) * progress); }));
}

// A full bar at the end of the last step, and an empty one at the beginning of each other.
void PassProgressBar::ShowFill(float steps) {
  _shown = steps;
  const auto season = BattlePassManager::Season();
  const bool isComplete = season && steps >= float(season->GetStepCount());
  _progressBar->SetFillAmount(isComplete ? 1 : steps - std::floor(steps));
  if (!season || !_countsUp) return;
  BattlePassSave shown;
  shown.CurrentStepIndex = static_cast<int32_t>(steps);
  shown.Experience = static_cast<int32_t>(
      std::lround((steps - std::floor(steps)) * float(season->GetPointsNeeded(shown.CurrentStepIndex))));
  _progressText->SetText(TextFor(*season, shown));
}

}  // namespace Zal
