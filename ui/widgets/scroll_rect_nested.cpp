#include "ui/widgets/scroll_rect_nested.h"

#include <cmath>

#include "events/shell_events.h"

namespace Zal {

using Engine::PointerEvent;
using Engine::ScrollView;

Engine::Ref<ScrollView> ScrollRectNested::Parent() const {
  const Engine::SceneObject* above = Owner().Parent();
  return above ? above->GetAbove<ScrollView>() : nullptr;
}

void ScrollRectNested::OnPotentialDrag(const PointerEvent& event) {
  if (const auto parent = Parent()) parent->OnPotentialDrag(event);
  ScrollView::OnPotentialDrag(event);
}

void ScrollRectNested::OnBeginDrag(const PointerEvent& event) {
  const Engine::Vector2 way = event.Position - event.PressPosition;
  const bool isSideways = std::abs(way.X) > std::abs(way.Y);
  _routeToParent = Parent() && !(isSideways ? ScrollsHorizontally : ScrollsVertically);
  _routeToParent ? Parent()->OnBeginDrag(event) : ScrollView::OnBeginDrag(event);
  EventDelegate::FireSetScrollBarVisibilityEvent(true);
}

void ScrollRectNested::OnDrag(const PointerEvent& event) {
  _routeToParent&& Parent() ? Parent()->OnDrag(event) : ScrollView::OnDrag(event);
  EventDelegate::FireSetScrollBarPositionEvent();
}

void ScrollRectNested::OnEndDrag(const PointerEvent& event) {
  std::exchange(_routeToParent, false) && Parent() ? Parent()->OnEndDrag(event)
                                                   : ScrollView::OnEndDrag(event);
  EventDelegate::FireSetScrollBarVisibilityEvent(false);
}

void ScrollRectNestedFade::Describe(Engine::Fields& fields) {
  fields("_lowEndFade", _lowEndFade, Engine::LeftEmpty{});
  fields("_highEndFade", _highEndFade, Engine::LeftEmpty{});
  ScrollRectNested::Describe(fields);
}

void ScrollRectNestedFade::OnEnabled() {
  _listeners.Add(Changed, [this](Engine::Vector2) { ShowFades(); });
  ShowFades();
}

void ScrollRectNestedFade::ShowFades() {
  const float position = ScrollsVertically ? VerticalPosition() : HorizontalPosition();
  if (_lowEndFade) _lowEndFade->SetActive(position > 0);
  if (_highEndFade) _highEndFade->SetActive(position < 1);
}

}  // namespace Zal
