// The base of buttons, fields and other widgets: whether one may be used, and how it shows its state. Subclasses
// override the transition and the pointer operations, and call these where they want the usual behaviour.
#pragma once
#include "engine/interface/graphic.h"
#include "engine/interface/pointer_event.h"

namespace Engine {

enum class SelectionState { Normal, Highlighted, Pressed, Selected, Disabled };
enum class Transition { None, Colour };

class Selectable : public Component, public PressHandler, public HoverHandler, public SelectHandler {
 public:
  Selectable();
  void Describe(Fields& fields) override;

  // Its own flag, and those of the canvas groups above it.
  bool IsInteractable() const;
  // Its own flag alone.
  bool WasMadeInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

  // What is tinted to show the state; the graphic on the same object unless another is set.
  Ref<Graphic> TargetGraphic;
  Engine::Transition Transition = Engine::Transition::Colour;
  Colour PressedTint{0.78f, 0.78f, 0.78f, 1};
  Colour DisabledTint{0.55f, 0.55f, 0.55f, 0.6f};

  SelectionState State() const;
  // Makes it look as its state is.
  void ShowState(bool isInstant = false) { DoStateTransition(State(), isInstant); }
  // Makes it the current selection.
  void Select();
  RectTransform& Rect() const { return RectOf(*this); }

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;

 protected:
  virtual void DoStateTransition(SelectionState state, bool isInstant);
  void OnEnabled() override;
  void OnDisabled() override;
  bool IsPressed() const { return _isPressed; }

 private:
  bool _isInteractable = true;
  bool _isPressed = false, _isPointerInside = false, _isSelected = false;
};

}  // namespace Engine
