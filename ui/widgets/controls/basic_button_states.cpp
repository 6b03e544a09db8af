#include "ui/widgets/controls/basic_button_states.h"

#include "core/tween/animate.h"

namespace Zal {

using Engine::Hex;
using Engine::PointerEvent;

namespace {

ButtonGradientElement::Colours FromTop(uint32_t top, uint32_t bottom) {
  return {Hex(top), Hex(top), Hex(bottom), Hex(bottom)};
}

constexpr const char* HIGHLIGHT_NAME = "Highlight";
constexpr float HIGHLIGHT = 0.15f, HIGHLIGHT_TIME = 0.15f;

}  // namespace

// --- Buttons

void BasicButtonStates::Describe(Engine::Fields& fields) {
  ButtonSimpleStates::Describe(fields);
  fields("_backgroundStrokeImageGradient", _backgroundStrokeImageGradient);
  fields("_backgroundImageGradient", _backgroundImageGradient);
}

void BasicButtonStates::ArrangeTemplate() {
  _backgroundStrokeImageGradient->Rect().Stretch();
  _backgroundImageGradient->Rect().Stretch(4);
  GradientElements = {
      {_backgroundStrokeImageGradient, FromTop(0x27FDB4, 0xA8FA83), FromTop(0x75A7B3, 0xADD0B6)},
      {_backgroundImageGradient, FromTop(0x5DDC62, 0x0CB192), FromTop(0x4B6B7A, 0x84AA9D)}};
  for (const ButtonGradientElement& element : GradientElements) element.Image->IsRaycastTarget = false;
}

void BasicButtonStates::OnPointerDown(const PointerEvent& event) {
  if (Reacts()) {
    ButtonSimpleStates::OnPointerDown(event);
  } else {
    Button::OnPointerDown(event);
  }
}
void BasicButtonStates::OnPointerUp(const PointerEvent& event) {
  if (Reacts()) {
    ButtonSimpleStates::OnPointerUp(event);
  } else {
    Button::OnPointerUp(event);
  }
}
void BasicButtonStates::OnPointerExit(const PointerEvent& event) {
  if (Reacts()) {
    ButtonSimpleStates::OnPointerExit(event);
  } else {
    Button::OnPointerExit(event);
  }
}

// --- Cards

void CreatureCardRosterButtonStates::AddTo(Engine::SceneObject& card) {
  Engine::Image& light = card.AddChild(HIGHLIGHT_NAME).Add<Engine::Image>();
  light.Rect().Stretch();
  light.IsRaycastTarget = false;
  light.Owner().SetActive(false);
  card.Add<CreatureCardRosterButtonStates>();
}

Engine::Image& CreatureCardRosterButtonStates::Highlight() const {
  return *Owner().FindChild(HIGHLIGHT_NAME)->Get<Engine::Image>();
}

void CreatureCardRosterButtonStates::OnPointerDown(const PointerEvent&) {
  const Engine::Ref<Engine::Button> button = Owner().Get<Engine::Button>();
  if (!button || !button->IsInteractable()) return;
  _flash.Stop();
  Highlight().Owner().SetActive(true);
  _flash = Start(Animate(HIGHLIGHT_TIME, Easing::Linear, [this](float progress) {
    Highlight().SetAlpha(HIGHLIGHT * (1 - progress));
    if (progress == 1) Highlight().Owner().SetActive(false);
  }));
}

void CreatureCardRosterButtonStates::OnDisabled() { Highlight().Owner().SetActive(false); }

}  // namespace Zal
