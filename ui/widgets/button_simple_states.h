// A button that gives way under the finger, with a sound, and tells when somebody taps it although it can't
// be used: to say why. Parts of it may have colours of their own for when it can be used and when it can't.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"

namespace Zal {

// An image or a text of a button.
struct ButtonGraphicElement {
  void Describe(Engine::Fields& fields);
  Engine::Ref<Engine::Graphic> Graphic;
  Engine::Colour ActiveColor, InactiveColor;
};
struct ButtonGradientElement {
  using Colours = Engine::GradientImage::CornerColours;
  static constexpr Engine::Colour GREY{0.5f, 0.5f, 0.5f, 1};
  void Describe(Engine::Fields& fields);
  Engine::Ref<Engine::GradientImage> Image;
  Colours ActiveVertexColor, InactiveVertexColor{GREY, GREY, GREY, GREY};
};

class ButtonSimpleStates : public Engine::Button {
 public:
  void Describe(Engine::Fields& fields) override;

  Engine::WidgetEvent<> NotInteractableOnClick;
  // May be none. A release is heard only when both of its sounds are there.
  Engine::Ptr<AudioEvent> SoundPointerDown, SoundPointerUp, SoundPointerUpNotInteractable;
  // Without any of these, the button shows its state as others do.
  std::vector<ButtonGraphicElement> GraphicElements;
  std::vector<ButtonGradientElement> GradientElements;
  // Of all images and texts, while the button can be used.
  void SetActiveColor(const Engine::Colour& colour);
  // What gives way under the finger; without it, the button itself.
  Engine::Ref<Engine::SceneObject> AnimationGraphic;

  void OnPointerClick(const Engine::PointerEvent& event) override;
  void OnPointerDown(const Engine::PointerEvent& event) override;
  void OnPointerUp(const Engine::PointerEvent& event) override;
  void OnPointerExit(const Engine::PointerEvent& event) override;

 protected:
  void DoStateTransition(Engine::SelectionState state, bool isInstant) override;

 private:
  void ApplyColorToElements(bool isActive);
  void ScaleTo(float size, float seconds);
  Engine::RoutineHandle _scaling;
};

}  // namespace Zal
