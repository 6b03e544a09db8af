#include "engine/interface/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

// A pull past the end moves the content less and less.
float RubberBand(float stretch, float viewSize) {
  if (viewSize <= 0) return 0;
  return (1 - 1 / (std::abs(stretch) * 0.55f / viewSize + 1)) * viewSize * (stretch < 0 ? -1.0f : 1.0f);
}

float WayBackAlong(float contentLow, float contentHigh, float viewLow, float viewHigh, bool alignsHigh) {
  const float gapLow = contentLow - viewLow, gapHigh = viewHigh - contentHigh;
  if (contentHigh - contentLow <= viewHigh - viewLow) return alignsHigh ? gapHigh : -gapLow;
  if (gapHigh > 0.001f) return gapHigh;
  if (gapLow > 0.001f) return -gapLow;
  return 0;
}

}  // namespace

ScrollView::ScrollView() { InterfaceSystem::Start(GetWorld()); }

void ScrollView::Describe(Fields& fields) {
  fields("_content", Content);
  fields("_horizontal", ScrollsHorizontally);
  fields("_vertical", ScrollsVertically);
  fields("_movementType", MovementType);
  fields("_elasticity", Elasticity);
  fields("_inertia", HasInertia);
  fields("_decelerationRate", DecelerationRate);
  fields("_scrollSensitivity", ScrollSensitivity);
  fields("_clipsContent", ClipsContent);
  Changed.Describe("_onValueChanged", fields);
}

RectTransform& ScrollView::Viewport() const {
  RectTransform* parent = Content ? Content->Parent() : nullptr;
  return parent ? *parent : Rect();
}

// --- Positions

Rectangle ScrollView::ContentBounds() const {
  const Rectangle local = Content->LocalRectangle();
  const SceneObject& content = Content->Owner();
  const Vector3 scale = content.LocalScale, place = content.LocalPosition;
  return {place.X + local.X * scale.X, place.Y + local.Y * scale.Y, local.Width * scale.X,
          local.Height * scale.Y};
}

Vector2 ScrollView::NormalisedPosition() const {
  if (!Content) return {0, 0};
  const Rectangle content = ContentBounds(), view = Viewport().LocalRectangle();
  const auto along = [](float contentLow, float contentSize, float viewLow, float viewSize) {
    const float hidden = contentSize - viewSize;
    if (hidden <= 0.001f) return viewLow > contentLow ? 1.0f : 0.0f;
    return (viewLow - contentLow) / hidden;
  };
  return {along(content.X, content.Width, view.X, view.Width),
          along(content.Y, content.Height, view.Y, view.Height)};
}

void ScrollView::SetNormalisedPosition(Vector2 position) {
  if (!Content) return;
  const Rectangle content = ContentBounds(), view = Viewport().LocalRectangle();
  Vector2 movement = WayBack({});  // what fits has only one place
  if (content.Width > view.Width) movement.X = view.X - position.X * (content.Width - view.Width) - content.X;
  if (content.Height > view.Height) {
    movement.Y = view.Y - position.Y * (content.Height - view.Height) - content.Y;
  }
  MoveContent(movement);
  Velocity = {};
}

void ScrollView::MoveContent(Vector2 movement) {
  if (movement == Vector2()) return;
  Content->SetAnchoredPosition(Content->AnchoredPosition() + movement);
}

Vector2 ScrollView::WayBack(Vector2 movement) const {
  if (MovementType == MovementType::Unrestricted) return {};
  const Rectangle content = ContentBounds(), view = Viewport().LocalRectangle();
  Vector2 back;
  if (ScrollsHorizontally) {
    back.X = WayBackAlong(content.Left() + movement.X, content.Right() + movement.X, view.Left(),
                          view.Right(), false);
  }
  if (ScrollsVertically) {
    back.Y = WayBackAlong(content.Bottom() + movement.Y, content.Top() + movement.Y, view.Bottom(),
                          view.Top(), true);
  }
  return back;
}

// --- Dragging

// Not when nobody could see it move any more. What lies on the view stands still.
bool ScrollView::IsGliding(const SceneObject& part) const {
  constexpr float SLOWEST = 60;
  const bool isGround = &part == &Owner() || &part == &Viewport().Owner();
  const bool isInList = Content && (&part == &Content->Owner() || part.IsBelow(Content->Owner()));
  return !_isDragged && (isGround || isInList) && Velocity.Length() > SLOWEST;
}

void ScrollView::OnPotentialDrag(const PointerEvent&) { Velocity = {}; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  if (!Content) return;
  _isDragged = true;
  // Without a hop over the way that the finger has gone before.
  const Vector2 way = event.Position - event.PressPosition;
  const float before = std::min(InterfaceInput::DRAG_THRESHOLD / std::max(way.Length(), 1.0f), 1.0f);
  _pointerStart = Viewport().Owner().ToLocal(event.PressPosition + way * before);
  _contentStart = Content->AnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (!_isDragged || !Content) return;
  const Vector2 pulled = Vector2(Viewport().Owner().ToLocal(event.Position)) - _pointerStart;
  Vector2 movement = _contentStart + pulled - Content->AnchoredPosition();
  if (!ScrollsHorizontally) movement.X = 0;
  if (!ScrollsVertically) movement.Y = 0;
  const Vector2 back = WayBack(movement);
  movement += back;
  if (MovementType == MovementType::Elastic) {
    const Vector2 view = Viewport().Size();
    if (back.X != 0) movement.X -= RubberBand(back.X, view.X);
    if (back.Y != 0) movement.Y -= RubberBand(back.Y, view.Y);
  }
  MoveContent(movement);
}

void ScrollView::OnEndDrag(const PointerEvent&) { _isDragged = false; }

void ScrollView::OnScroll(const PointerEvent& event) {
  if (!Content) return;
  Vector2 movement = event.ScrollDelta * -ScrollSensitivity;
  if (!ScrollsVertically) movement.X -= movement.Y;  // turned down, a wheel leads on
  if (!ScrollsHorizontally) movement.X = 0;
  if (!ScrollsVertically) movement.Y = 0;
  Velocity = {};  // of the last drag
  MoveContent(movement + WayBack(movement));
}

// --- Moving on by itself

void ScrollView::Glide(float seconds) {
  const Vector2 back = WayBack({});
  Vector2 movement;
  const auto along = [&](float& velocity, float way, float& moved) {
    if (way != 0 && MovementType == MovementType::Elastic) {
      // Comes back as if on a spring, and rests when it is nearly there.
      const float share = 1 - std::exp(-seconds * 2 / std::max(Elasticity, 0.001f));
      moved = std::abs(way) < 1 ? way : way * share;
      velocity = 0;
    } else if (HasInertia) {
      velocity *= std::pow(DecelerationRate, seconds);
      if (std::abs(velocity) < 1) velocity = 0;
      moved = velocity * seconds;
    } else {
      velocity = 0;
    }
  };
  along(Velocity.X, back.X, movement.X);
  along(Velocity.Y, back.Y, movement.Y);
  if (MovementType == MovementType::Clamped) movement += WayBack(movement);
  MoveContent(movement);
}

void ScrollView::OnLateFrame() {
  if (!Content) return;
  const float seconds = GetWorld().Clock.UnscaledDelta();
  if (_isDragged && seconds > 0 && HasInertia) {
    const Vector2 speed = (Content->AnchoredPosition() - _previousContent) / seconds;
    Velocity = Lerp(Velocity, speed, seconds * 10);
  } else if (!_isDragged) {
    Glide(seconds);
  }
  _previousContent = Content->AnchoredPosition();
  const Vector2 position = NormalisedPosition();
  if (_hasReported && position == _reported) return;
  const bool isFirst = !std::exchange(_hasReported, true);
  _reported = position;
  if (!isFirst) Changed.Raise(position);
}

}  // namespace Engine
