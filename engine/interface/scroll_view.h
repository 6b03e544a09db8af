// Shows a part of a bigger content that the player drags around. Subclasses override the drag operations and
// the late frame, and call these for the usual behaviour.
#pragma once
#include "engine/interface/pointer_event.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/widget_event.h"

namespace Engine {

// What happens at the ends of the content.
enum class MovementType { Unrestricted, Elastic, Clamped };

class ScrollView : public Component, public DragHandler, public ScrollHandler {
 public:
  ScrollView();
  void Describe(Fields& fields) override;

  // What moves, and the frame that it is seen through: its parent.
  Ref<RectTransform> Content;
  RectTransform& Viewport() const;
  RectTransform& Rect() const { return RectOf(*this); }

  bool ScrollsHorizontally = true, ScrollsVertically = true;
  Engine::MovementType MovementType = Engine::MovementType::Elastic;
  float Elasticity = 0.1f;
  bool HasInertia = true;
  // How much of the speed is left after a second.
  float DecelerationRate = 0.135f;
  float ScrollSensitivity = 180;  // what a notch of the mouse wheel moves
  // Whether the view cuts off what reaches over its rectangle.
  bool ClipsContent = true;

  // Raised with the normalised position whenever the content has moved, at most once a frame.
  WidgetEvent<Vector2> Changed;

  // From (0, 0), the content's lower left end, to (1, 1); beyond that while it is pulled past an end.
  Vector2 NormalisedPosition() const;
  void SetNormalisedPosition(Vector2 position);
  float VerticalPosition() const { return NormalisedPosition().Y; }
  void SetVerticalPosition(float position) { SetNormalisedPosition({NormalisedPosition().X, position}); }
  float HorizontalPosition() const { return NormalisedPosition().X; }
  void SetHorizontalPosition(float position) { SetNormalisedPosition({position, NormalisedPosition().Y}); }

  // In units per second.
  Vector2 Velocity;
  void StopMovement() { Velocity = {}; }
  bool IsDragged() const { return _isDragged; }

  bool IsGliding(const SceneObject& part) const override;
  void OnPotentialDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnScroll(const PointerEvent& event) override;

 protected:
  void OnLateFrame() override;
  // Nobody tells it any more when the finger is lifted, and nobody sees it glide.
  void OnDisabled() override { _isDragged = false, Velocity = {}; }

 private:
  // The content's rectangle, seen from the viewport.
  Rectangle ContentBounds() const;
  // How far the content must move to leave no gap at its ends.
  Vector2 WayBack(Vector2 movement) const;
  void MoveContent(Vector2 movement);
  void Glide(float seconds);

  bool _isDragged = false;
  Vector2 _pointerStart, _contentStart;
  Vector2 _previousContent, _reported;
  bool _hasReported = false;
};

}  // namespace Engine
