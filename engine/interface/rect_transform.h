// The rectangle of an interface object: two anchors in the parent's rectangle, and offsets from them. It
// places its scene object, so that LocalPosition is where the pivot is. Whoever sets LocalPosition instead
// moves the rectangle just as well.
//
// The Y axis points up. Objects without a parent lie on the screen, whose lower left corner is at (0, 0).
#pragma once
#include <array>

#include "engine/interface/forward.h"
#include "engine/interface/part_role.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Engine {

// The regions of a screen; the first nine row by row.
enum class ScreenRegion {
  TopLeft,
  Top,
  TopRight,
  Left,
  Centre,
  Right,
  BottomLeft,
  Bottom,
  BottomRight,
  Whole
};

// What the automatic layout of templates without authored art knows of a rectangle. See automatic_layout.h.
struct AutomaticPlace {
  PartRole Role = PartRole::Group;
  ScreenRegion Region = ScreenRegion::Centre;
  Ref<SceneObject> Host;  // of a badge or a caption; without one, that is the parent
  bool TakesPart = false;
  bool ArrangesChildren = false;
  bool IsPlaced = false;  // at Position and in Size, which code may have changed since
  Vector2 Position, Size;
  float Scale = 1;
  void Describe(Fields& fields);
};

class RectTransform final : public Component {
 public:
  RectTransform();
  void Describe(Fields& fields) override;

  // --- Anchors, as fractions of the parent's rectangle
  Vector2 AnchorMin() const { return _anchorMin; }
  Vector2 AnchorMax() const { return _anchorMax; }
  Vector2 Pivot() const { return _pivot; }
  void SetAnchors(Vector2 min, Vector2 max) { _anchorMin = min, _anchorMax = max, Refresh(); }
  void SetPivot(Vector2 pivot) { _pivot = pivot, Refresh(); }
  // Covers the parent's rectangle, less a margin.
  void Stretch(float margin = 0);

  // --- Place: of the pivot, relative to its anchor
  Vector2 AnchoredPosition() const { return Refresh(), _anchoredPosition; }
  void SetAnchoredPosition(Vector2 position);
  void SetAnchoredX(float x) { SetAnchoredPosition({x, AnchoredPosition().Y}); }
  void SetAnchoredY(float y) { SetAnchoredPosition({AnchoredPosition().X, y}); }

  // --- Size
  Vector2 Size() const { return Refresh(), _size; }
  float Width() const { return Size().X; }
  float Height() const { return Size().Y; }
  // These keep the anchors.
  void SetSize(Vector2 size) { SetWidth(size.X), SetHeight(size.Y); }
  void SetWidth(float width);
  void SetHeight(float height);
  void SetSizeAlong(Axis axis, float size) { axis == Axis::Horizontal ? SetWidth(size) : SetHeight(size); }
  // The size beyond what lies between the anchors.
  Vector2 SizeDelta() const { return _sizeDelta; }
  void SetSizeDelta(Vector2 delta) { _sizeDelta = delta, Refresh(); }
  // From the lower left anchor to the lower left corner, and from the upper right ones to the upper right.
  Vector2 OffsetMin() const { return AnchoredPosition() - _sizeDelta * _pivot; }
  Vector2 OffsetMax() const { return AnchoredPosition() + _sizeDelta * (Vector2{1, 1} - _pivot); }
  void SetOffsetMin(Vector2 offset) { SetOffsets(offset, OffsetMax()); }
  void SetOffsetMax(Vector2 offset) { SetOffsets(OffsetMin(), offset); }

  // --- Rectangles
  // Around the pivot, which is (0, 0).
  Rectangle LocalRectangle() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vector3, 4> WorldCorners() const;
  // The upright rectangle around the corners. For the interface, the world is the screen.
  Rectangle WorldRectangle() const;

  // The rectangle of the parent object, or none.
  RectTransform* Parent() const;
  // Reads changed places and sizes now. Reading any value here does so, too, for it and all above it.
  void Refresh() const;
  // The same within a pass over all rectangles.
  void RefreshOnce(uint32_t pass) const;

  // A canvas without a rectangle above it covers the screen, wherever its object hangs.
  void SetCoversScreen(bool covers) { _coversScreen = covers, Refresh(); }
  bool CoversScreen() const { return _coversScreen && !Parent(); }
  // Puts a rectangle on the screen although its object hangs on a body in the world, until code moves it.
  void SetLiesOnScreen(bool lies) { _liesOnScreen = lies, Refresh(); }

  AutomaticPlace Automatic;
  int32_t ActivePlace = -1;  // in the list of active rectangles

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void SetOffsets(Vector2 min, Vector2 max);
  // Both take the parent's rectangle as it was read last.
  Rectangle ParentArea() const;
  void Recompute() const;
  void FollowScreen(Vector2 place) const;
  Rectangle Local() const { return {-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y}; }

  Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
  Vector2 _sizeDelta{100, 100};
  bool _coversScreen = false;
  mutable bool _liesOnScreen = false;
  mutable Vector2 _anchoredPosition;
  mutable Vector2 _placedAt;  // where LocalPosition was put last: another value was set by others
  mutable Vector2 _size{100, 100};
  mutable uint32_t _pass = 0;
  mutable SceneObject* _parentObject = nullptr;
  mutable Ref<RectTransform> _parent;
};

// The rectangle of a scene object, or of a component's object; added when there is none yet.
RectTransform& RectOf(SceneObject& object);
inline RectTransform& RectOf(const Component& component) { return RectOf(component.Owner()); }

}  // namespace Engine
