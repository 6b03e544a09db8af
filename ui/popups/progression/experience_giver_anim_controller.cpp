#include "ui/popups/progression/experience_giver_anim_controller.h"

#include <algorithm>
#include <cstdlib>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "core/tween/interpolation.h"
#include "core/util/number_text.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/player_experience.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/experience_and_level_handler.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {

constexpr float TIME_TO_READ = 0.4f, FILLING_TIME = 0.6f;
constexpr float FULL = 0.9995f;
constexpr int32_t OVER_POPUPS = 29'000;
// Its values show what a level brings.
constexpr const char* COMMON_DRONE = "drone_common";

PlayerStatus& Status() { return *PlayerSave::Instance().PlayerStatus; }

LevelUpTallyScreenData TallyOf(int32_t oldLevel, int32_t newLevel) {
  LevelUpTallyScreenData tally;
  tally.NewLevel = newLevel;
  const auto drone = DataLink<DroneRarityData>(COMMON_DRONE).Get();
  if (!drone) return tally;
  const auto gain = [=](auto valueAt) {
    const int32_t before = (*drone.*valueAt)(oldLevel);
    return LevelUpTallyScreenData::PairData<int32_t>{(*drone.*valueAt)(newLevel)-before, before};
  };
  tally.Dna = gain(&DroneRarityData::GetDnaCapForLevel);
  tally.Darts = gain(&DroneRarityData::GetDnaCenterForLevel);
  return tally;
}

}  // namespace

void ExperienceGiverAnimController::Describe(Engine::Fields& fields) {
  fields("ExperienceFizzMovementTime", _experienceFizzMovementTime);
  fields("_xpGaugeFillingAudioEvent", _gaugeFillingSound);
  fields("_xpGaugeFullAudioEvent", _gaugeFullSound);
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_experiencePoints", _experiencePoints);
}

void ExperienceGiverAnimController::ArrangeTemplate() {
  _canvas->SetSortingLayer("Popup");
  _canvas->SortingOrder = OVER_POPUPS;
  _experiencePoints->FontSize = 72;
  _experiencePoints->IsBold = true;
  _experiencePoints->Wraps = false;
  _experiencePoints->Colour = Engine::Hex(0x7CCBFF);
  _experiencePoints->Owner().SetActive(false);
  _gaugeFillingSound = MakeScreenSound("Sfx_Experience");
  _gaugeFullSound = MakeScreenSound("Sfx_Gauge_Full");
}

void ExperienceGiverAnimController::OnEnabled() {
  _listeners.Add(EventDelegate::ExperienceReceived, this,
                 &ExperienceGiverAnimController::OnReceivedExperience);
  _listeners.Add(EventDelegate::LevelUpOccurred, this, &ExperienceGiverAnimController::OnPlayerLevelUp);
  _listeners.Add(EventDelegate::StartCollectExp, this, &ExperienceGiverAnimController::StartExperienceFlow);
  _listeners.Add(EventDelegate::MainMenuEntered, [this] { Start(ShowWhatIsLeft()); });
}

// --- What the gauge has to show. The player's status holds the new values already.

// Points that nobody has been shown yet come together with the next ones.
void ExperienceGiverAnimController::OnReceivedExperience(int64_t points) {
  _receivedXpPoints += points;
  if (_hasLevelUp) return;  // the gauge will show all of them after that level
  const PlayerStatus& status = Status();
  _levelSteps = {{std::max<int64_t>(status.Experience - _receivedXpPoints, 0), status.Experience,
                  status.ExperienceToNextLevel}};
}

void ExperienceGiverAnimController::OnPlayerLevelUp(int32_t levelUpCount, int64_t newExperience) {
  const auto curve = GetConfiguration<PlayerExperienceCurveDB>();
  if (!curve) return;
  _levelUpCount += levelUpCount;
  _hasLevelUp = true;
  const int32_t level = Status().Level;
  const int32_t oldLevel = std::max(1, std::min(level - _levelUpCount, curve->MaxLevel));
  _levelUpTallyData = TallyOf(oldLevel, level);

  _levelSteps.clear();
  int64_t needed = 0;
  for (int32_t reached = oldLevel + 1; reached <= level; reached++) {
    const LevelEntryData* const entry = curve->GetEntryAtLevel(reached);
    if (!entry) continue;
    _levelSteps.push_back({0, entry->ExperienceToNextLevel, entry->ExperienceToNextLevel});
    needed += entry->ExperienceToNextLevel;
  }
  // What he had before.
  if (!_levelSteps.empty()) _levelSteps.front().Start = std::abs(needed + newExperience - _receivedXpPoints);
  const LevelEntryData* next = curve->GetEntryAtLevel(level + 1);
  if (!next) next = curve->GetEntryAtLevel(level);
  _levelSteps.push_back({0, newExperience, next ? next->ExperienceToNextLevel : 0});
}

// --- Showing it

void ExperienceGiverAnimController::StartExperienceFlow(const WhenDone& whenDone) {
  const bool isBeingShown = _play.IsRunning();
  if (!isBeingShown && (_receivedXpPoints > 0 || _levelUpCount > 0)) {
    _wait = InputBlock("Experience flying to the top bar");
    EventDelegate::OnHideBottomHud();
    _play = Start(Play(whenDone));
  } else if (whenDone) {
    whenDone(_hasLevelUp);
  }
}

Engine::Routine ExperienceGiverAnimController::ShowWhatIsLeft() {
  co_await Engine::Until([] { return !MainMenuSequencer::IsUnderWay(); });
  // He may have gone on, to where no gauge could show it. The tutorial, which goes on at once, isn't covered.
  if (RunningGame::Current().IsTutorialComplete() && GetWorld().Find<ExperienceAndLevelHandler>())
    StartExperienceFlow({});
}

Engine::Routine ExperienceGiverAnimController::Play(WhenDone whenDone) {
  _gauge = GetWorld().Find<ExperienceAndLevelHandler>();
  if (_gauge) {
    // The top bar may know the new level already.
    _gauge->SetPlayerLevelUI(Status().Level - _levelUpCount);
    ShowStep(_levelSteps.front(), 0);
    co_await Fly(_gauge->Owner().Position());
    AudioManager::Instance().PlayAudioEventOneOff(_gaugeFillingSound);
    co_await FillAll();
  }
  End(whenDone);
}

Engine::Routine ExperienceGiverAnimController::Fly(Engine::Vector3 target) {
  Engine::SceneObject& points = _experiencePoints->Owner();
  _experiencePoints->SetText("<sprite=experience> +" + TextOfNumber(_receivedXpPoints));
  points.SetActive(true);
  Engine::RectOf(points).SetAnchoredPosition({0, 420});  // clear of what the player has just used
  co_await PopIn(points);
  co_await Engine::Seconds(TIME_TO_READ);
  const Engine::Vector3 start = points.Position();
  const std::function<void(float)> move = [&points, start, target](float progress) {
    points.SetPosition(Interpolation::Interpolate(start, target, progress));
  };
  co_await Animate(_experienceFizzMovementTime, Easing::Linear, move);
  points.SetActive(false);
}

void ExperienceGiverAnimController::ShowStep(const LevelStep& step, float progress) {
  const float points = Interpolation::Interpolate(float(step.Start), float(step.End), progress);
  if (_gauge) _gauge->ShowExperience(points, float(step.Goal));
}

Engine::Routine ExperienceGiverAnimController::Fill(LevelStep step) {
  EventDelegate::OnSetLevelAnimatorState(ExperienceAndLevelHandler::OUT_STATE);
  EventDelegate::OnSetLevelAnimatorState(ExperienceAndLevelHandler::IN_STATE);
  const std::function<void(float)> show = [this, step](float progress) { ShowStep(step, progress); };
  co_await Animate(FILLING_TIME, Easing::Linear, show);
}

Engine::Routine ExperienceGiverAnimController::FillAll() {
  const auto curve = GetConfiguration<PlayerExperienceCurveDB>();
  while (!_levelSteps.empty()) {
    const LevelStep step = _levelSteps.front();
    _levelSteps.pop_front();
    co_await Fill(step);
    const int32_t level = Status().Level;
    const bool isFull = float(step.End) >= FULL * float(step.Goal);
    if (!isFull || !curve || level == curve->MaxLevel) break;
    // Of several levels, only the last one is celebrated.
    if (_levelSteps.size() < 2) {
      EventDelegate::OnSetLevelAnimatorState(ExperienceAndLevelHandler::LEVEL_UP_STATE);
      AudioManager::Instance().PlayAudioEventOneOff(_gaugeFullSound);
      co_await Engine::Seconds(ExperienceAndLevelHandler::LEVEL_UP_TIME);
    }
    if (--_levelUpCount >= 0) EventDelegate::OnSetPlayerLevelUI(level - _levelUpCount);
  }
  if (_gauge) _gauge->UpdatePlayerLevelAndExperienceFiller();
  EventDelegate::OnSetLevelAnimatorState(ExperienceAndLevelHandler::OUT_STATE);
}

void ExperienceGiverAnimController::End(const WhenDone& whenDone) {
  _levelSteps.clear();
  _receivedXpPoints = 0;
  _levelUpCount = 0;
  const bool hadLevelUp = std::exchange(_hasLevelUp, false);
  if (whenDone) whenDone(hadLevelUp);
  if (hadLevelUp) OpenTallyScreenPopup();
  _wait = {};
  // The tutorial decides by itself when the bar comes back.
  if (!hadLevelUp && RunningGame::Current().IsTutorialComplete()) EventDelegate::OnShowBottomHud();
}

void ExperienceGiverAnimController::OpenTallyScreenPopup() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(LevelUpTallyScreenController::LEVEL_UP_DATA, _levelUpTallyData);
  PopupManager::Instance().Show(LevelUpTallyScreenController::POPUP_ID, parameters);
}

}  // namespace Zal
