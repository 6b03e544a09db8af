#include "ui/widgets/scroll_rect_snap.h"

#include <cmath>

#include "core/tween/animate.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Axis;
using Engine::RectTransform;
using Engine::ScrollView;

namespace {

Axis DirectionOf(const ScrollView& view) {
  return view.ScrollsHorizontally ? Axis::Horizontal : Axis::Vertical;
}
float PositionOf(const ScrollView& view) {
  return view.ScrollsHorizontally ? view.HorizontalPosition() : view.VerticalPosition();
}
void SetPosition(ScrollView& view, float position) {
  if (view.ScrollsHorizontally) {
    view.SetHorizontalPosition(position);
  } else {
    view.SetVerticalPosition(position);
  }
}

// None when there is no such element.
Engine::Ref<RectTransform> ElementAt(const ScrollView& view, int32_t index) {
  const auto elements = view.Content->Owner().Children();
  if (index < 0 || std::cmp_greater_equal(index, elements.size())) return nullptr;
  return Engine::RectOf(*elements[index]);
}

// The scroll position that shows an element at the start of the view (0) or in its middle (a half).
float PositionFor(const ScrollView& view, const RectTransform& element, float alignment) {
  const Engine::Rectangle content = view.Content->WorldRectangle(), place = element.WorldRectangle(),
                          window = view.Viewport().WorldRectangle();
  const bool isRow = DirectionOf(view) == Axis::Horizontal;
  const float hidden = isRow ? content.Width - window.Width : content.Height - window.Height;
  if (hidden <= 0) return isRow ? 0 : 1;
  const float before = isRow ? place.Left() - content.Left() : content.Top() - place.Top();
  const float free = isRow ? window.Width - place.Width : window.Height - place.Height;
  const float share = Engine::Clamp01((before - free * alignment) / hidden);
  return isRow ? share : 1 - share;
}

}  // namespace

// --- Scrolling by code

void HorizontalOrVerticalScrollRectSnap::Describe(Engine::Fields& fields) {
  fields("_minBtn", MinButton, Engine::LeftEmpty{});
  fields("_maxBtn", MaxButton, Engine::LeftEmpty{});
  fields("_snapPartner", SnapPartner, Engine::LeftEmpty{});
  fields("_hasPriority", HasPriority);
  fields("alignmentType", Alignment);
}

void HorizontalOrVerticalScrollRectSnap::OnEnabled() {
  _listeners.Add(View().Changed, [this](Engine::Vector2) { UpdateButtons(); });
  if (_pendingScrollElementIndex >= 0) ScrollToElement(std::exchange(_pendingScrollElementIndex, -1));
}

void HorizontalOrVerticalScrollRectSnap::ScrollToElement(int32_t elementIndex,
                                                         std::optional<Engine::Curve> curve,
                                                         std::function<void()> onEnd) {
  StopRoutines();
  _onEnd = std::move(onEnd);
  if (!IsActiveAndEnabled()) {
    _pendingScrollElementIndex = elementIndex;
    return End();
  }
  const Engine::Ref<RectTransform> element = ElementAt(View(), elementIndex);
  if (!element) return End();
  if (Alignment == CenteredAlignmentType::Padding) MakeRoomAtEnds(*element);
  Engine::Layout::Rebuild(View());
  const float to = PositionFor(View(), *element, Alignment == CenteredAlignmentType::None ? 0 : 0.5f);
  if (curve) return void(Start(Scroll(PositionOf(View()), to, *curve)));
  SetPosition(View(), to);
  End();
}

Engine::Routine HorizontalOrVerticalScrollRectSnap::Scroll(float from, float to, Engine::Curve curve) {
  for (float time = 0; time < curve.End(); time += GetWorld().Clock.Delta()) {
    SetPosition(View(), Engine::Lerp(from, to, curve.Evaluate(time)));
    co_await Engine::NextFrame();
  }
  SetPosition(View(), to);
  End();
}

void HorizontalOrVerticalScrollRectSnap::End() {
  if (const auto onEnd = std::exchange(_onEnd, nullptr)) onEnd();
}

void HorizontalOrVerticalScrollRectSnap::MakeRoomAtEnds(const RectTransform& element) {
  const auto group = View().Content->Owner().Get<Engine::LinearLayoutGroup>();
  if (!group) return;
  const Engine::Vector2 free = View().Viewport().Size() - element.Size();
  const auto margin = static_cast<int32_t>(std::abs(std::nearbyint(Along(free, DirectionOf(View())) / 2)));
  Engine::Padding& padding = group->Padding;
  if (DirectionOf(View()) == Axis::Horizontal) {
    padding.Left = padding.Right = margin;
  } else {
    padding.Top = padding.Bottom = margin;
  }
}

Engine::Routine GlideIntoView(Engine::Ref<RectTransform> element, float seconds) {
  const Engine::Ref<ScrollView> view = element->Owner().GetAbove<ScrollView>();
  if (!view) co_return;
  view->StopMovement();
  const float from = PositionOf(*view), to = PositionFor(*view, *element, 0.5f);
  const std::function<void(float)> show = [view, from, to](float progress) {
    if (view) SetPosition(*view, Engine::Lerp(from, to, progress));
  };
  co_await Animate(seconds, Easing::QuadEaseInOut, show);
}

// --- The buttons that point to the focus element

void HorizontalOrVerticalScrollRectSnap::SetFocusElementIndex(int32_t index) {
  _focusElementIndex = index;
  UpdateButtons();
}

bool HorizontalOrVerticalScrollRectSnap::IsFocusVisible() const {
  const auto element = ElementAt(View(), _focusElementIndex);
  return !element || element->WorldRectangle().Overlaps(View().Viewport().WorldRectangle());
}

int32_t HorizontalOrVerticalScrollRectSnap::MostCentredElement() const {
  const Engine::Vector2 middle = View().Viewport().WorldRectangle().Centre();
  int32_t nearest = 0;
  float distance = INFINITY;
  for (int32_t i = 0; const auto element = ElementAt(View(), i); i++) {
    const float one = (element->WorldRectangle().Centre() - middle).Length();
    if (one < distance) {
      distance = one;
      nearest = i;
    }
  }
  return nearest;
}

void HorizontalOrVerticalScrollRectSnap::UpdateButtons() {
  if (!MinButton || !MaxButton || !View().Content) return;
  bool isShown = !IsFocusVisible();
  const int32_t middle = MostCentredElement();
  const bool isBefore = _focusElementIndex < middle;
  if (isShown && SnapPartner && !SnapPartner->IsFocusVisible()) {
    // Of two that point the same way, the nearer one counts.
    const int32_t others = SnapPartner->_focusElementIndex;
    const bool pointsTheSameWay = isBefore == (others < middle);
    const bool isNearer = isBefore ? others < _focusElementIndex : others > _focusElementIndex;
    isShown = others == _focusElementIndex ? HasPriority : !pointsTheSameWay || isNearer;
  }
  MinButton->Owner().SetActive(isShown && isBefore);
  MaxButton->Owner().SetActive(isShown && !isBefore);
}

// --- Coming to rest

void ScrollRectElementSnap::OnBeginDrag(const Engine::PointerEvent& event) {
  _target = -1;
  ScrollRectNestedFade::OnBeginDrag(event);
}

int32_t ScrollRectElementSnap::NearestElement() const {
  int32_t nearest = -1;
  float distance = INFINITY;
  for (int32_t i = 0; const auto element = ElementAt(*this, i); i++) {
    const float one = std::abs(PositionFor(*this, *element, 0) - HorizontalPosition());
    if (one < distance) {
      distance = one;
      nearest = i;
    }
  }
  return nearest;
}

void ScrollRectElementSnap::OnLateFrame() {
  constexpr float FREE_SPEED = 150, APPROACH = 10;
  ScrollView::OnLateFrame();
  if (!Content || !ScrollsHorizontally ||
      (_target < 0 && (IsDragged() || std::abs(Velocity.X) >= FREE_SPEED)))
    return;
  const auto element = ElementAt(*this, _target >= 0 ? _target : NearestElement());
  if (!element) return;
  const float to = PositionFor(*this, *element, 0), way = to - HorizontalPosition();
  if (std::abs(way) < 0.0005f) {
    _target = -1;
    return;
  }
  const float share = 1 - std::exp(-APPROACH * GetWorld().Clock.UnscaledDelta());
  SetHorizontalPosition(std::abs(way) < 0.002f ? to : HorizontalPosition() + way * share);
}

}  // namespace Zal
