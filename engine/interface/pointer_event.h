// What a finger or mouse does to the interface, and the interfaces of the components that hear it. An event
// goes to the topmost object under the pointer, or to the nearest one above it that has a component for it;
// all such enabled components of that object are called.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/ref.h"
#include "engine/scene/scene_object.h"

namespace Engine {

struct PointerEvent {
  Vector2 Position;       // on the screen, in reference units from its lower left corner
  Vector2 PressPosition;  // where the press began
  Vector2 Delta;          // since the last event
  Vector2 ScrollDelta;    // of a mouse wheel
  bool IsDragging = false;
  Ref<SceneObject> Under;    // the topmost object under the pointer
  Ref<SceneObject> Pressed;  // the one that took the press
  Ref<SceneObject> Dragged;  // the one that takes the drag
};

class PressHandler {
 public:
  // Handlers that answer false here leave the event to the objects above them.
  virtual bool WantsPress() const { return true; }
  virtual void OnPointerDown(const PointerEvent&) {}
  virtual void OnPointerUp(const PointerEvent&) {}

 protected:
  ~PressHandler() = default;
};

// A press and its release on the same object, unless another one was dragged in between.
class ClickHandler {
 public:
  virtual bool WantsClick() const { return true; }
  virtual void OnPointerClick(const PointerEvent&) = 0;

 protected:
  ~ClickHandler() = default;
};

// Goes to the object under the pointer and to all above it.
class HoverHandler {
 public:
  virtual void OnPointerEnter(const PointerEvent&) {}
  virtual void OnPointerExit(const PointerEvent&) {}

 protected:
  ~HoverHandler() = default;
};

class DragHandler {
 public:
  virtual bool WantsDrag() const { return true; }
  // Nothing but a drag can be meant there: it begins with the finger's first movement.
  virtual bool DragsAtOnce() const { return false; }
  // Whether this part still moves from the last drag: a press stops it, and clicks nothing that goes by under the finger.
  virtual bool IsGliding(const SceneObject& /*part*/) const { return false; }
  // The press that may become a drag.
  virtual void OnPotentialDrag(const PointerEvent&) {}
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  virtual void OnEndDrag(const PointerEvent&) {}

 protected:
  ~DragHandler() = default;
};

class ScrollHandler {
 public:
  virtual bool WantsScroll() const { return true; }
  virtual void OnScroll(const PointerEvent&) = 0;

 protected:
  ~ScrollHandler() = default;
};

// Becoming the current selection, and ceasing to be it.
class SelectHandler {
 public:
  virtual void OnSelect() {}
  virtual void OnDeselect() {}

 protected:
  ~SelectHandler() = default;
};

// Keys reach the current selection.
class KeyHandler {
 public:
  virtual void OnTextTyped(const std::string& /*text*/) {}
  virtual void OnBackspace() {}
  // The return key.
  virtual void OnSubmit() {}

 protected:
  ~KeyHandler() = default;
};

}  // namespace Engine
