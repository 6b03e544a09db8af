#include "ui/widgets/experience_and_level_handler.h"

#include "events/player_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/movements.h"

namespace Zal {

void ExperienceAndLevelHandler::Describe(Engine::Fields& fields) {
  fields("ExpFill", _fill);
  fields("_hexagonIcon", _hexagon);
  fields("LevelText", _level);
}

void ExperienceAndLevelHandler::ArrangeTemplate() {
  constexpr float SIDE = 100;
  Sibling<Engine::Image>().SetAlpha(0);  // it lies on no plate of its own
  _fill->Type = Engine::ImageType::Filled;
  _fill->Rect().SetAnchors({0, 0.1f}, {1, 0.42f});
  _fill->Rect().SetOffsetMin({SIDE * 0.7f, 0});
  _fill->Rect().SetOffsetMax({});
  for (Engine::RectTransform* part : {&_hexagon->Rect(), &_level->Text().Rect()}) {
    part->SetAnchors({0, 0.5f}, {0, 0.5f});
    part->SetAnchoredPosition({SIDE / 2 - 6, 0});
    part->SetSize({SIDE, SIDE});
  }
  _level->Text().FontSize = 42;
  _level->Text().IsBold = true;
  _level->Text().Alignment = Engine::TextAlignment::Centre;
}

void ExperienceAndLevelHandler::OnEnabled() {
  const auto refresh = [this] { UpdatePlayerLevelAndExperienceFiller(); };
  const auto refreshUnlessComing = [this, refresh] {
    if (!_isExperienceComing) refresh();
  };
  _listeners.Add(EventDelegate::ExperienceReceived, [this](int64_t) {
    _isExperienceComing = true;
    _level->HoldBack();
  });
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, refreshUnlessComing);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [refresh](const auto&) { refresh(); });
  _listeners.Add(EventDelegate::SetPlayerLevel, [refresh](const auto&) { refresh(); });
  _listeners.Add(EventDelegate::SetPlayerUILevel, this, &ExperienceAndLevelHandler::SetPlayerLevelUI);
  _listeners.Add(EventDelegate::SetLevelAnimatorState, this,
                 &ExperienceAndLevelHandler::SetLevelAnimatorState);
  refreshUnlessComing();
}

void ExperienceAndLevelHandler::UpdatePlayerLevelAndExperienceFiller() {
  _isExperienceComing = false;
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  _level->ShowLevel();
  ShowExperience(double(status.Experience), double(status.ExperienceToNextLevel));
}

void ExperienceAndLevelHandler::SetLevelAnimatorState(const std::string& state) {
  if (state != IN_STATE && state != LEVEL_UP_STATE) return;
  const bool isLevelUp = state == LEVEL_UP_STATE;
  for (Engine::SceneObject* part : {&_hexagon->Owner(), &_level->Owner()}) {
    Start(isLevelUp ? Pulse(*part, LEVEL_UP_TIME, 0.8f) : Pulse(*part, 0.3f, 0.15f));
  }
}

}  // namespace Zal
