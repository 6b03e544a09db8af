// The one path that touches take into the interface. The application's window feeds it, tests tap through it
// (see tap.h). A touch reaches the topmost graphic under it that is a raycast target, whatever that looks
// like.
#pragma once
#include <functional>

#include "engine/core/event.h"
#include "engine/interface/pointer_event.h"

namespace Engine {

class InterfaceInput {
 public:
  explicit InterfaceInput(World& world) : _world(world) {}
  static InterfaceInput& Of(World& world);

  // --- What the device reports
  void Press(Vector2 position);
  void MoveTo(Vector2 position);
  void Release();
  void Scroll(Vector2 delta);
  void PressBack() { BackPressed.Raise(); }
  // Keys go to the current selection.
  void Type(const std::string& text);
  void PressBackspace();
  void PressReturn();

  // --- What code asks
  Vector2 Position() const { return _event.Position; }
  bool IsPressed() const { return _isPressed; }
  bool IsPointerOverInterface() const { return ObjectAt(Position()) != nullptr; }
  // The topmost object that a touch at this point reaches, or none.
  Ref<SceneObject> ObjectAt(Vector2 position) const;

  // The current selection: the widget that was pressed last, or was selected by code.
  Ref<SceneObject> Selected() const { return _selected; }
  void Select(SceneObject* object);

  // While this answers true, nothing in the interface can be pressed, dragged or typed into. The events below are
  // raised all the same, also for the back button.
  std::function<bool()> IsBlocked;
  // While this answers true for what lies under a finger, pressing it does nothing: it has only just come there, and the
  // player means what was there before. It can be dragged, though. Scripted taps on a component (tap.h) have looked first.
  std::function<bool(const SceneObject& under)> IsTooNew;

  // --- Events of the whole screen, also where there is no interface (then Under is none)
  Event<const PointerEvent&> PointerDown, PointerMoved, PointerUp, PointerScrolled;
  Event<> BackPressed;
  // Whatever is selected.
  Event<const std::string&> TextTyped;
  Event<> BackspacePressed;

  // A press becomes a drag after this way. Fingers aren't held more still.
  static constexpr float DRAG_THRESHOLD = 24;

 private:
  bool IsBlockedNow() const { return IsBlocked && IsBlocked(); }
  bool IsTooNewNow() const { return IsTooNew && _event.Under && IsTooNew(*_event.Under); }
  void PressInterface();
  void MoveInterface();
  void ReleaseInterface();
  void BeginDragWhenMoved();
  void EnterWhatIsUnder(SceneObject* object);

  World& _world;
  PointerEvent _event;
  bool _isPressed = false;
  bool _mayClick = false;
  Ref<SceneObject> _clicks;  // the object whose click handler the press would reach
  Ref<SceneObject> _selected;
  std::vector<Ref<SceneObject>> _entered;
};

}  // namespace Engine
