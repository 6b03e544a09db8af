#include "ui/main_menu/experience_bar.h"

#include "events/player_events.h"
#include "session/player/player_save.h"

namespace Zal {

// Those who animate the bar look for its filling by this name.
void ExperienceBar::Describe(Engine::Fields& fields) {
  fields("ExpFill", _fill);
  fields("_hexagonIcon", _hexagon);
  fields("LevelText", _level);
}

void ExperienceBar::ArrangeTemplate() {
  constexpr float SIDE = 100;
  Sibling<Engine::Image>().SetAlpha(0);  // it lies on no plate of its own
  _fill->Type = Engine::ImageType::Filled;
  _fill->Rect().SetAnchors({0, 0.1f}, {1, 0.42f});
  _fill->Rect().SetOffsetMin({SIDE * 0.7f, 0});
  _fill->Rect().SetOffsetMax({});
  Engine::Text& level = _level->Sibling<Engine::Text>();
  for (Engine::RectTransform* part : {&_hexagon->Rect(), &level.Rect()}) {
    part->SetAnchors({0, 0.5f}, {0, 0.5f});
    part->SetPivot({0, 0.5f});
    part->SetAnchoredPosition({-6, 0});
    part->SetSize({SIDE, SIDE});
  }
  level.FontSize = 42;
  level.IsBold = true;
  level.Alignment = Engine::TextAlignment::Centre;
}

void ExperienceBar::OnEnabled() {
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, this, &ExperienceBar::ShowExperience);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const auto&) { ShowExperience(); });
  _listeners.Add(EventDelegate::SetPlayerLevel, [this](const auto&) { ShowExperience(); });
  ShowExperience();
}

void ExperienceBar::ShowExperience() {
  const auto& status = PlayerSave::Instance().PlayerStatus;
  const auto whole = static_cast<double>(status->ExperienceToNextLevel);
  _fill->SetFillAmount(whole > 0 ? static_cast<float>(status->Experience / whole) : 1);
}

}  // namespace Zal
