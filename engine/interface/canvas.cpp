#include "engine/interface/canvas.h"

#include "engine/interface/interface_system.h"
#include "engine/interface/rect_transform.h"
#include "engine/rendering/camera.h"

namespace Engine {

Canvas::Canvas() { InterfaceSystem::Start(GetWorld()); }

void Canvas::Describe(Fields& fields) {
  fields("_camera", Camera, LeftEmpty{});
  fields("_renderMode", _mode);
  fields("_overrideSorting", OverridesSorting);
  fields("_sortingLayer", _sortingLayer);
  fields("_sortingOrder", SortingOrder);
}

void Canvas::SetMode(RenderMode mode) {
  _mode = mode;
  Rect();
}

bool Canvas::IsRoot() const {
  const SceneObject* parent = Owner().Parent();
  return !parent || !parent->GetAbove<Canvas>();
}

RectTransform& Canvas::Rect() const {
  RectTransform& rectangle = RectOf(*this);
  rectangle.SetCoversScreen(_mode != RenderMode::World);
  return rectangle;
}

}  // namespace Engine
