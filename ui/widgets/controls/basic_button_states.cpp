#include "ui/widgets/controls/basic_button_states.h"

#include "core/tween/animate.h"

namespace Zal {

using Engine::Hex;
using Engine::PointerEvent;

namespace {

ButtonGradientElement::Colours FromTop(uint32_t top, uint32_t bottom) {
  return {Hex(top), Hex(top), Hex(bottom), Hex(bottom)};
}

constexpr float HIGHLIGHT = 0.15f, HIGHLIGHT_TIME = 0.15f;
constexpr float PRESSED_SIZE = 0.9f, PRESSING_TIME = 0.3f, RELEASING_TIME = 0.4f;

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
  Reacts() ? ButtonSimpleStates::OnPointerDown(event) : Button::OnPointerDown(event);
}
void BasicButtonStates::OnPointerUp(const PointerEvent& event) {
  Reacts() ? ButtonSimpleStates::OnPointerUp(event) : Button::OnPointerUp(event);
}
void BasicButtonStates::OnPointerExit(const PointerEvent& event) {
  Reacts() ? ButtonSimpleStates::OnPointerExit(event) : Button::OnPointerExit(event);
}

// --- Cards

void CreatureCardRosterButtonStates::Describe(Engine::Fields& fields) {
  Button::Describe(fields);
  fields("_mfxHighlightImage", _mfxHighlightImage);
}

void CreatureCardRosterButtonStates::ArrangeTemplate() {
  _mfxHighlightImage->Rect().Stretch();
  _mfxHighlightImage->IsRaycastTarget = false;
  _mfxHighlightImage->Owner().SetActive(false);
}

void CreatureCardRosterButtonStates::DoStateTransition(Engine::SelectionState state, bool) {
  const bool isPressed = state == Engine::SelectionState::Pressed;
  if (_mfxHighlightImage) _mfxHighlightImage->Owner().SetActive(isPressed);
  if (!isPressed || !IsActiveAndEnabled()) return;
  _bouncing.Stop();
  _bouncing = Start(Bounce());
}

Engine::Routine CreatureCardRosterButtonStates::Bounce() {
  Start(Animate(HIGHLIGHT_TIME, Easing::Linear,
                [this](float progress) { _mfxHighlightImage->SetAlpha(HIGHLIGHT * (1 - progress)); }));
  const auto scale = [this](float size) { Owner().LocalScale = {size, size, 1}; };
  Engine::Routine pressing =
      Animate(PRESSING_TIME, Easing::QuadEaseOut, [scale, from = Owner().LocalScale.X](float progress) {
        scale(Engine::Lerp(from, PRESSED_SIZE, progress));
      });
  co_await std::move(pressing);
  Engine::Routine releasing = Animate(RELEASING_TIME, Easing::BackEaseOut, [scale](float progress) {
    scale(PRESSED_SIZE + (1 - PRESSED_SIZE) * progress);
  });
  co_await std::move(releasing);
}

}  // namespace Zal
