#include "engine/interface/rect_transform.h"

#include <algorithm>

#include "engine/interface/interface_system.h"
#include "engine/interface/page_area.h"
#include "engine/scene/world.h"

namespace Engine {

RectTransform::RectTransform() { InterfaceSystem::Start(GetWorld()); }

void RectTransform::Describe(Fields& fields) {
  fields("_anchorMin", _anchorMin);
  fields("_anchorMax", _anchorMax);
  fields("_pivot", _pivot);
  fields("_anchoredPosition", _anchoredPosition);
  fields("_sizeDelta", _sizeDelta);
  fields("_coversScreen", _coversScreen);
  fields("_liesOnScreen", _liesOnScreen);
  fields("_placedAt", _placedAt);
  fields("_automatic", Automatic);
}

void AutomaticPlace::Describe(Fields& fields) {
  fields("_role", Role);
  fields("_region", Region);
  fields("_host", Host, LeftEmpty{});
  fields("_takesPart", TakesPart);
  fields("_arrangesChildren", ArrangesChildren);
  fields("_isPlaced", IsPlaced);
  fields("_position", Position);
  fields("_size", Size);
  fields("_scale", Scale);
}

void RectTransform::OnEnabled() {
  InterfaceSystem& system = InterfaceSystem::Of(GetWorld());
  system.Rectangles.Add(*this);
  system.HasChanged = true;
}
void RectTransform::OnDisabled() {
  InterfaceSystem& system = InterfaceSystem::Of(GetWorld());
  system.Rectangles.Remove(*this);
  system.HasChanged = true;
}

// --- Place and size

void RectTransform::Stretch(float margin) {
  _anchorMin = {0, 0}, _anchorMax = {1, 1};
  _sizeDelta = {-2 * margin, -2 * margin};
  SetAnchoredPosition(_pivot * (2 * margin) - Vector2{margin, margin});
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
  // Drops what others did to LocalPosition before.
  const Vector3 place = Owner().LocalPosition;
  _placedAt = place;
  _anchoredPosition = position;
  Refresh();
}

void RectTransform::SetWidth(float width) {
  Refresh();
  _sizeDelta.X = width - ParentArea().Width * (_anchorMax.X - _anchorMin.X);
  Refresh();
}

void RectTransform::SetHeight(float height) {
  Refresh();
  _sizeDelta.Y = height - ParentArea().Height * (_anchorMax.Y - _anchorMin.Y);
  Refresh();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
  _sizeDelta = max - min;
  SetAnchoredPosition(min + _sizeDelta * _pivot);
}

RectTransform* RectTransform::Parent() const {
  SceneObject* parent = Owner().Parent();
  if (parent != _parentObject || (parent && !_parent)) {
    if (parent != _parentObject && IsActiveAndEnabled()) InterfaceSystem::Of(GetWorld()).HasChanged = true;
    _parentObject = parent;
    _parent = parent ? parent->Get<RectTransform>() : nullptr;
  }
  return _parent.Get();
}

Rectangle RectTransform::ParentArea() const {
  if (const RectTransform* parent = Parent()) return parent->Local();
  if (_coversScreen || _liesOnScreen || !Owner().Parent()) {
    return PageArea(GetWorld());
  }
  return {};
}

void RectTransform::Refresh() const {
  if (const RectTransform* parent = Parent()) parent->Refresh();
  Recompute();
}

void RectTransform::RefreshOnce(uint32_t pass) const {
  if (_pass == pass) return;
  _pass = pass;
  if (const RectTransform* parent = Parent()) parent->RefreshOnce(pass);
  Recompute();
}

void RectTransform::Recompute() const {
  Vector3& place = Owner().LocalPosition;
  const bool wasMoved = Vector2(place) != _placedAt;
  if (wasMoved) _liesOnScreen = false;
  const Rectangle area = ParentArea();
  const Vector2 areaSize{area.Width, area.Height};
  const bool fillsScreen = _coversScreen && !_parent;
  _size = fillsScreen ? areaSize : (_anchorMax - _anchorMin) * areaSize + _sizeDelta;

  const Vector2 anchor =
      Vector2{area.X, area.Y} + areaSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
  if (fillsScreen) {
    _anchoredPosition = Vector2{area.X, area.Y} + areaSize * _pivot - anchor;
  } else if (wasMoved) {
    _anchoredPosition = Vector2(place) - anchor;
  }
  const Vector2 target = anchor + _anchoredPosition;
  if ((fillsScreen || _liesOnScreen) && Owner().Parent()) {
    FollowScreen(target);
  } else {
    place = {target.X, target.Y, place.Z};
  }
  _placedAt = place;
}

void RectTransform::FollowScreen(Vector2 place) const {
  SceneObject& object = Owner();
  object.LocalPosition = object.Parent()->ToLocal(place);
  if (!_liesOnScreen) return;
  const Vector3 around = object.Parent()->Scale();
  const auto scaled = [this](float outer) { return outer != 0 ? Automatic.Scale / outer : 1; };
  object.LocalRotation = object.Parent()->Rotation().Inverse();
  object.LocalScale = {scaled(around.X), scaled(around.Y), 1};
}

// --- Rectangles

Rectangle RectTransform::LocalRectangle() const {
  Refresh();
  return Local();
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
  const Rectangle local = LocalRectangle();
  const SceneObject& owner = Owner();
  return {owner.ToWorld({local.Left(), local.Bottom(), 0}), owner.ToWorld({local.Left(), local.Top(), 0}),
          owner.ToWorld({local.Right(), local.Top(), 0}), owner.ToWorld({local.Right(), local.Bottom(), 0})};
}

Rectangle RectTransform::WorldRectangle() const {
  const auto corners = WorldCorners();
  const auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X, corners[3].X});
  const auto [bottom, top] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y, corners[3].Y});
  return {left, bottom, right - left, top - bottom};
}

RectTransform& RectOf(SceneObject& object) {
  if (const Ref<RectTransform> existing = object.Get<RectTransform>()) return *existing;
  return object.Add<RectTransform>();
}

}  // namespace Engine
