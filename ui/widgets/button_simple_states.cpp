#include "ui/widgets/button_simple_states.h"

#include "content/audio/audio_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"

namespace Zal {

using Engine::PointerEvent;

namespace {

constexpr float PRESSED_SIZE = 0.925f, PRESSING_TIME = 0.1f, RELEASING_TIME = 0.2f;

void Play(const Engine::Ptr<AudioEvent>& sound) {
  if (sound) AudioManager::Instance().PlayAudioEventOneOff(sound);
}

}  // namespace

void ButtonSimpleStates::Describe(Engine::Fields& fields) {
  NotInteractableOnClick.Describe("_notInteractableOnClick", fields);
  fields("_soundPointerDown", SoundPointerDown);
  fields("_soundPointerUp", SoundPointerUp);
  fields("_soundPointerUpNotInteractable", SoundPointerUpNotInteractable);
  fields("_graphicElements", GraphicElements);
  fields("_gradientElements", GradientElements);
  fields("_buttonAnimationRoot", AnimationGraphic, Engine::LeftEmpty{});
  Button::Describe(fields);
}

void ButtonGraphicElement::Describe(Engine::Fields& fields) {
  fields("_component", Graphic);
  fields("_activeColor", ActiveColor);
  fields("_inactiveColor", InactiveColor);
}
void ButtonGradientElement::Describe(Engine::Fields& fields) {
  fields("_gradientImageComponent", Image);
  fields("_activeVertexColor", ActiveVertexColor);
  fields("_inactiveVertexColor", InactiveVertexColor);
}

// --- Its look

void ButtonSimpleStates::DoStateTransition(Engine::SelectionState state, bool isInstant) {
  if (GraphicElements.empty() && GradientElements.empty()) return Button::DoStateTransition(state, isInstant);
  if (Owner().IsActive()) ApplyColorToElements(state != Engine::SelectionState::Disabled);
}

void ButtonSimpleStates::ApplyColorToElements(bool isActive) {
  const auto isThere = [this](const auto& part, const char* kind) {
    if (!part) LogWrapper::LogError(kind + Owner().Name() + " is set to null and should be removed.");
    return bool(part);
  };
  for (const auto& [graphic, active, inactive] : GraphicElements) {
    if (isThere(graphic, "An image or text element in ")) graphic->Colour = isActive ? active : inactive;
  }
  for (const auto& [image, active, inactive] : GradientElements) {
    if (isThere(image, "A gradient element in ")) image->Corners = isActive ? active : inactive;
  }
}

void ButtonSimpleStates::SetActiveColor(const Engine::Colour& colour) {
  for (ButtonGraphicElement& element : GraphicElements) element.ActiveColor = colour;
  ShowState(true);
}

// --- Presses

void ButtonSimpleStates::OnPointerClick(const PointerEvent& event) {
  if (IsInteractable()) {
    Button::OnPointerClick(event);
  } else {
    NotInteractableOnClick.Raise();
  }
}

void ButtonSimpleStates::OnPointerDown(const PointerEvent& event) {
  Button::OnPointerDown(event);
  Play(SoundPointerDown);
  ScaleTo(PRESSED_SIZE, PRESSING_TIME);
}

void ButtonSimpleStates::OnPointerUp(const PointerEvent& event) {
  Button::OnPointerUp(event);
  if (SoundPointerUp && SoundPointerUpNotInteractable)
    Play(IsInteractable() ? SoundPointerUp : SoundPointerUpNotInteractable);
  ScaleTo(1, RELEASING_TIME);
}

void ButtonSimpleStates::OnPointerExit(const PointerEvent& event) {
  Button::OnPointerExit(event);
  ScaleTo(1, RELEASING_TIME);
}

void ButtonSimpleStates::ScaleTo(float size, float seconds) {
  _scaling.Stop();
  if (!IsActiveAndEnabled()) return;
  const Engine::Ref<Engine::SceneObject> root = AnimationGraphic ? AnimationGraphic : Owner();
  const float from = root->LocalScale.X;
  _scaling = Start(Animate(seconds, Easing::SineEaseIn, [root, from, size](float progress) {
    const float scale = Engine::Lerp(from, size, progress);
    if (root) root->LocalScale = {scale, scale, 1};
  }));
}

}  // namespace Zal
