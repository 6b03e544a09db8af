#include "features/sanctuaries/widgets/sanctuary_level_controller.h"

#include <cmath>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float FILL_SECONDS = 1, EXPERIENCE_SECONDS = 3;
constexpr float WIDTH = 430, HEIGHT = 84;

Ptr<SanctuaryLevelConfig> Levels() { return DataManager::Instance().Data.SanctuaryLevel.Get(); }

}  // namespace

void SanctuaryLevelController::Describe(Engine::Fields& fields) {
  fields("_expBarButton", _expBarButton);
  fields("_progressLevel", _progressLevel);
  fields("_textLevel", _textLevel);
  fields("_textExp", _textExp);
  fields("_confetti", _confetti);
}

void SanctuaryLevelController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlacePart(*_expBarButton, {0, 0, 96, HEIGHT});
  PlacePart(*_textLevel, {0, 0, 96, HEIGHT});
  PlacePart(*_progressLevel, {104, 16, WIDTH - 112, HEIGHT - 32});
  PlacePart(*_textExp, {104, 16, WIDTH - 112, HEIGHT - 32});
  StyleLabel(*_textLevel, 46, Engine::TextAlignment::Centre);
  StyleLabel(*_textExp, 32, Engine::TextAlignment::Centre);
  PlacePart(*_confetti, {0, 0, WIDTH, HEIGHT});
  _textLevel->IsBold = true;
  _textExp->SetText("");
}

void SanctuaryLevelController::OnCreated() {
  SetLabel(*_expBarButton, "");
  const bool isInside = GameStateController::IsValid() && IsAt(GameState::Sanctuary);
  _expBarButton->SetInteractable(isInside);
}

void SanctuaryLevelController::OnEnabled() {
  _listeners.Add(_expBarButton->Clicked, this, &SanctuaryLevelController::ShowExperience);
  _listeners.Add(EventDelegate::InEnclosureViewEvent, [this] {
    WaitingForPointsAnimation = false;
    if (const auto& visited = SanctuaryManager::Instance().SanctuaryInVisit)
      InitSanctuaryLevel(visited->SanctuaryPoints, visited->IsActive(), true);
  });
}

int32_t SanctuaryLevelController::TargetLevel() const {
  const auto levels = Levels();
  return _isActive && levels ? levels->GetLevelFromPoints(_targetSancPoints) : 0;
}

bool SanctuaryLevelController::IsLevelMax() const {
  const auto levels = Levels();
  return levels && _shownLevel == std::ssize(levels->LevelPoints) + 1;
}

void SanctuaryLevelController::InitSanctuaryLevel(int64_t sanctuaryPoint, bool isActive, bool fromAnimation) {
  _isActive = isActive;
  _targetSancPoints = sanctuaryPoint;
  const auto levels = Levels();
  if (WaitingForPointsAnimation || !levels) return;
  _target = isActive ? levels->GetPercentProgressionFromPoint(sanctuaryPoint) : 0;
  const bool isAnimated = fromAnimation && _shownLevel > 0 && !IsLevelMax();
  _passesLevel = isAnimated && TargetLevel() > _shownLevel;
  if (_passesLevel) _target += 1;  // past the end, and on from the beginning
  if (isAnimated && _shown <= _target) return;
  _shown = _target;
  _progressLevel->SetNormalisedValue(_shown);
  SetLevel();
}

void SanctuaryLevelController::SetLevel() {
  _shownLevel = TargetLevel();
  _textLevel->SetText(_shownLevel < 1 ? "<sprite=creatures>" : std::to_string(_shownLevel));
}

void SanctuaryLevelController::Celebrate() {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Sanctuary_LevelUp"));
  _confetti->Throw();
  Start(Pulse(_textLevel->Owner(), 0.8f, 0.5f));
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_SANCTUARY_LEVEL_REACHED", {_shownLevel}));
}

void SanctuaryLevelController::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  if (_shown < _target) {
    _shown = std::min(_shown + seconds / FILL_SECONDS, _target);
    if (_shown >= 1 && std::exchange(_passesLevel, false)) {
      _shown -= 1;
      _target -= 1;
      SetLevel();
      Celebrate();
    }
    _progressLevel->SetNormalisedValue(_shown);
    if (_shown >= _target) SetLevel();
  }
  if (_experienceFor > 0 && (_experienceFor -= seconds) <= 0) _textExp->SetText("");
}

// --- The numbers

void SanctuaryLevelController::SetSanctuaryLevelText() {
  const auto levels = Levels();
  if (!levels || levels->LevelPoints.empty()) return;
  const auto& needed = levels->LevelPoints;
  const auto next = static_cast<size_t>(std::max(TargetLevel() - 1, 0));
  const bool isHighest = next >= needed.size();
  const int64_t have = isHighest ? needed.back() : _targetSancPoints,
                need = isHighest ? needed.back() : needed[next];
  _textExp->SetText(std::to_string(have) + "/" + std::to_string(need));
}

void SanctuaryLevelController::ShowExperience() {
  _experienceFor = EXPERIENCE_SECONDS;
  SetSanctuaryLevelText();
}

}  // namespace Zal
