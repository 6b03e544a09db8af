#include "engine/interface/canvas.h"

#include "engine/interface/interface_system.h"
#include "engine/interface/rect_transform.h"
#include "engine/rendering/camera.h"

namespace Engine {

Canvas::Canvas() { InterfaceSystem::Start(GetWorld()); }

void Canvas::Describe(Fields& fields) {
  fields("_camera", _camera, LeftEmpty{});
  fields("_renderMode", _mode);
  fields("_overrideSorting", OverridesSorting);
  fields("_sortingLayer", _sortingLayer);
  fields("_sortingOrder", SortingOrder);
}

void Canvas::OnCreated() {
  Rect();
  AimCamera();
}

void Canvas::SetMode(RenderMode mode) {
  _mode = mode;
  Rect();
  AimCamera();
}

void Canvas::SetCamera(const Ref<Engine::Camera>& camera) {
  _camera = camera;
  AimCamera();
}

void Canvas::AimCamera() const {
  if (_mode != RenderMode::Camera || !_camera || _camera->Owner().Tag == Engine::Camera::MAIN_TAG) return;
  constexpr float DISTANCE = 500;
  const Vector2 screen = InterfaceSystem::Of(GetWorld()).ScreenSize;
  SceneObject& object = _camera->Owner();
  object.SetPosition({screen.X / 2, screen.Y / 2, -DISTANCE});
  object.SetRotation({});
  _camera->IsOrthographic = true;
  _camera->OrthographicHeight = screen.Y;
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
