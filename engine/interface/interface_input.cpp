#include "engine/interface/interface_input.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/interface/shown_graphics.h"
#include "engine/interface/touches.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

bool Wants(const PressHandler& handler) { return handler.WantsPress(); }
bool Wants(const ClickHandler& handler) { return handler.WantsClick(); }
bool Wants(const DragHandler& handler) { return handler.WantsDrag(); }
bool Wants(const ScrollHandler& handler) { return handler.WantsScroll(); }
bool Wants(const SelectHandler&) { return true; }

template <class Handler>
bool Hears(const SceneObject& object) {
  const auto& components = object.Components();
  return std::any_of(components.begin(), components.end(), [](const auto& component) {
    if (!component->IsActiveAndEnabled()) return false;
    const auto* handler = dynamic_cast<const Handler*>(component.get());
    return handler && Wants(*handler);
  });
}

// The object itself or the nearest one above it that hears this kind of event.
template <class Handler>
SceneObject* HearerOf(SceneObject* object) {
  while (object && !Hears<Handler>(*object)) object = object->Parent();
  return object;
}

// Whether it lies on something that moves by itself.
bool Glides(const SceneObject* part) {
  for (const SceneObject* object = part; object; object = object->Parent()) {
    for (const auto& component : object->Components()) {
      const auto* const handler = dynamic_cast<const DragHandler*>(component.get());
      if (handler && component->IsActiveAndEnabled() && handler->IsGliding(*part)) return true;
    }
  }
  return false;
}

bool DragsAtOnce(const SceneObject& object) {
  return std::ranges::any_of(object.Components(), [](const auto& component) {
    const auto* const handler = dynamic_cast<const DragHandler*>(component.get());
    return handler && handler->DragsAtOnce();
  });
}

// Calls the components of one object; what one throws is logged and stops no other.
template <class Handler, class... Arguments>
void Send(const Ref<SceneObject>& object, void (Handler::*operation)(Arguments...),
          const std::type_identity_t<Arguments>&... arguments) {
  if (!object) return;
  const std::string path = object->Path();
  for (const Ref<Component>& component : object->GetAll<Component>()) {
    auto* handler = dynamic_cast<Handler*>(component.Get());
    if (!handler || !component->IsActiveAndEnabled()) continue;
    try {
      (handler->*operation)(arguments...);
    } catch (...) {
      LogError("Engine.Interface", path + ": " + Describe(std::current_exception()));
    }
  }
}

}  // namespace

InterfaceInput& InterfaceInput::Of(World& world) { return world.Get<InterfaceInput>(); }

Ref<SceneObject> InterfaceInput::ObjectAt(Vector2 position) const {
  return TouchedObject(ShownGraphics(_world), position);
}

// --- What the device reports

void InterfaceInput::Press(Vector2 position) {
  if (_isPressed) Release();
  _event = {position, position};
  _event.Under = ObjectAt(position);
  _isPressed = true;
  Touches::Of(_world).Begin(0, position);
  PointerDown.Raise(_event);
  if (IsBlockedNow()) return;
  _event.Dragged = HearerOf<DragHandler>(_event.Under.Get());
  if (!IsTooNewNow()) PressInterface();
  Send(_event.Dragged, &DragHandler::OnPotentialDrag, _event);
}

void InterfaceInput::MoveTo(Vector2 position) {
  _event.Delta = position - _event.Position;
  _event.Position = position;
  _event.Under = ObjectAt(position);
  Touches::Of(_world).Move(0, position);
  PointerMoved.Raise(_event);
  if (!IsBlockedNow()) MoveInterface();
}

void InterfaceInput::Release() {
  if (!_isPressed) return;
  _isPressed = false;
  Touches::Of(_world).End(0);
  _event.Delta = {};
  _event.Under = ObjectAt(_event.Position);
  PointerUp.Raise(_event);
  if (IsBlockedNow()) _mayClick = false;
  ReleaseInterface();
}

void InterfaceInput::Scroll(Vector2 delta) {
  _event.Under = ObjectAt(_event.Position);
  _event.ScrollDelta = delta;
  PointerScrolled.Raise(_event);
  if (!IsBlockedNow()) Send(HearerOf<ScrollHandler>(_event.Under.Get()), &ScrollHandler::OnScroll, _event);
  _event.ScrollDelta = {};
}

// --- What becomes of it

void InterfaceInput::PressInterface() {
  SceneObject* under = _event.Under.Get();
  EnterWhatIsUnder(under);
  if (HearerOf<SelectHandler>(under) != _selected.Get()) Select(nullptr);
  _clicks = HearerOf<ClickHandler>(under);
  _mayClick = !Glides(under);
  _event.Pressed = HearerOf<PressHandler>(under);
  if (!_event.Pressed) _event.Pressed = _clicks;
  Send(_event.Pressed, &PressHandler::OnPointerDown, _event);
}

void InterfaceInput::MoveInterface() {
  EnterWhatIsUnder(_event.Under.Get());
  if (!_isPressed) return;
  BeginDragWhenMoved();
  if (_event.IsDragging) Send(_event.Dragged, &DragHandler::OnDrag, _event);
}

void InterfaceInput::BeginDragWhenMoved() {
  if (_event.IsDragging || !_event.Dragged) return;
  const float way = (_event.Position - _event.PressPosition).Length();
  const bool isAtOnce = _event.Pressed == _event.Dragged && DragsAtOnce(*_event.Dragged);
  if (way < DRAG_THRESHOLD && !isAtOnce) return;
  _event.IsDragging = true;
  Send(_event.Dragged, &DragHandler::OnBeginDrag, _event);
  if (_event.Pressed == _event.Dragged) return;
  // The finger moves what lies around the button instead of pressing it.
  _mayClick = false;
  Send(std::exchange(_event.Pressed, nullptr), &PressHandler::OnPointerUp, _event);
}

void InterfaceInput::ReleaseInterface() {
  Send(_event.Pressed, &PressHandler::OnPointerUp, _event);
  if (_mayClick && _clicks && HearerOf<ClickHandler>(_event.Under.Get()) == _clicks.Get()) {
    Send(_clicks, &ClickHandler::OnPointerClick, _event);
  }
  if (_event.IsDragging) Send(_event.Dragged, &DragHandler::OnEndDrag, _event);
  _event.IsDragging = false;
  _event.Pressed = _event.Dragged = _clicks = nullptr;
  EnterWhatIsUnder(nullptr);  // a finger that is lifted is nowhere
}

void InterfaceInput::EnterWhatIsUnder(SceneObject* object) {
  std::vector<Ref<SceneObject>> inside;
  for (SceneObject* above = object; above; above = above->Parent()) inside.emplace_back(above);
  const std::vector<Ref<SceneObject>> before = std::exchange(_entered, inside);
  for (const auto& left : before) {
    if (left && !Contains(inside, left)) Send(left, &HoverHandler::OnPointerExit, _event);
  }
  for (const auto& entered : inside) {
    if (entered && !Contains(before, entered)) Send(entered, &HoverHandler::OnPointerEnter, _event);
  }
}

// --- Keys

void InterfaceInput::Type(const std::string& text) {
  if (IsBlockedNow()) return;
  Send(_selected, &KeyHandler::OnTextTyped, text);
  TextTyped.Raise(text);
}
void InterfaceInput::PressBackspace() {
  if (IsBlockedNow()) return;
  Send(_selected, &KeyHandler::OnBackspace);
  BackspacePressed.Raise();
}
void InterfaceInput::PressReturn() {
  if (!IsBlockedNow()) Send(_selected, &KeyHandler::OnSubmit);
}

void InterfaceInput::Select(SceneObject* object) {
  if (_selected.Get() == object) return;
  const Ref<SceneObject> before = std::exchange(_selected, object);
  Send(before, &SelectHandler::OnDeselect);
  Send(_selected, &SelectHandler::OnSelect);
}

}  // namespace Engine
