#include "ui/widgets/scroll_rect_nested.h"

#include <cmath>

#include "engine/interface/image.h"
#include "events/shell_events.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::PointerEvent;
using Engine::ScrollView;

template <class View>
Engine::Ref<ScrollView> Nested<View>::Parent() const {
  const Engine::SceneObject* above = this->Owner().Parent();
  return above ? above->GetAbove<ScrollView>() : nullptr;
}

template <class View>
void Nested<View>::OnPotentialDrag(const PointerEvent& event) {
  if (const auto parent = Parent()) parent->OnPotentialDrag(event);
  View::OnPotentialDrag(event);
}

template <class View>
void Nested<View>::OnBeginDrag(const PointerEvent& event) {
  const Engine::Vector2 way = event.Position - event.PressPosition;
  const bool isSideways = std::abs(way.X) > std::abs(way.Y);
  _routeToParent = Parent() && Parent()->WantsDrag() &&
                   !(isSideways ? this->ScrollsHorizontally : this->ScrollsVertically);
  if (_routeToParent) {
    Parent()->OnBeginDrag(event);
  } else {
    View::OnBeginDrag(event);
  }
  EventDelegate::FireSetScrollBarVisibilityEvent(true);
}

template <class View>
void Nested<View>::OnDrag(const PointerEvent& event) {
  if (_routeToParent && Parent()) {
    Parent()->OnDrag(event);
  } else {
    View::OnDrag(event);
  }
  EventDelegate::FireSetScrollBarPositionEvent();
}

template <class View>
void Nested<View>::OnEndDrag(const PointerEvent& event) {
  if (std::exchange(_routeToParent, false) && Parent()) {
    Parent()->OnEndDrag(event);
  } else {
    View::OnEndDrag(event);
  }
  EventDelegate::FireSetScrollBarVisibilityEvent(false);
}

template class Nested<ScrollView>;
template class Nested<Engine::RecyclingList>;

void ScrollRectNestedFade::Describe(Engine::Fields& fields) {
  fields("_lowEndFade", _lowEndFade, Engine::LeftEmpty{});
  fields("_highEndFade", _highEndFade, Engine::LeftEmpty{});
  ScrollRectNested::Describe(fields);
}

void ScrollRectNestedFade::OnEnabled() {
  if (!_lowEndFade) _lowEndFade = AddFade();
  if (!_highEndFade) _highEndFade = AddFade();
  _listeners.Add(Changed, [this](Engine::Vector2) { ShowFades(); });
  ShowFades();
}

Engine::SceneObject& ScrollRectNestedFade::AddFade() {
  constexpr Engine::Colour DARK = Engine::Hex(0x0B182B, 0.7f), CLEAR = Engine::Hex(0x0B182B, 0);
  Engine::SceneObject& fade = Owner().AddChild("Fade");
  auto& shade = fade.Add<Engine::GradientImage>();
  shade.Corners = {DARK, DARK, CLEAR, CLEAR};
  shade.IsRaycastTarget = false;
  return fade;
}

// Darkest at the edge of the view, where the content is cut off. Where it isn't, none lies across it.
void ScrollRectNestedFade::ShowFade(Engine::SceneObject& fade, float end) {
  constexpr float DEPTH = 56, TOLERANCE = 0.001f;
  const float position = ScrollsVertically ? VerticalPosition() : HorizontalPosition();
  const bool isShown = ClipsContent && (ScrollsVertically || ScrollsHorizontally) &&
                       std::abs(position - end) > TOLERANCE && (end == 0 ? position > 0 : position < 1);
  fade.SetActive(isShown);
  if (!isShown) return;
  const Engine::Vector2 size = Rect().Size();
  const float side = end - 0.5f;
  const float along = ScrollsVertically ? size.Y : size.X, across = ScrollsVertically ? size.X : size.Y;
  const float place = side * (along - DEPTH);
  PutPart(fade, ScrollsVertically ? Engine::Vector2{0, place} : Engine::Vector2{place, 0}, {across, DEPTH});
  const float angle = ScrollsVertically ? (end == 0 ? 180.0f : 0.0f) : -180 * side;
  fade.LocalRotation = Engine::Quaternion::FromEuler(0, 0, angle);
}

void ScrollRectNestedFade::ShowFades() {
  ShowFade(*_lowEndFade, 0);
  ShowFade(*_highEndFade, 1);
}

}  // namespace Zal
