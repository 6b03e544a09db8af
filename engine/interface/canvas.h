// Draws the interface below it. A canvas without one above it covers the screen. Within another canvas it is
// drawn in place, unless it overrides the sorting.
#pragma once
#include "engine/interface/forward.h"
#include "engine/rendering/forward.h"
#include "engine/rendering/sorting_layer.h"
#include "engine/scene/component.h"

namespace Engine {

enum class RenderMode { Overlay, Camera, World };

class Canvas final : public Component, public Sorted {
 public:
  Canvas();
  void Describe(Fields& fields) override;

  bool OverridesSorting = false;

  RenderMode Mode() const { return _mode; }
  // In the world, a canvas keeps the place and size of its rectangle instead of covering the screen.
  void SetMode(RenderMode mode);
  // Tells where points of a canvas in the mode Camera are on the screen; the canvas is painted without it. It is
  // turned so that it sees the whole interface, with points of the screen where the interface has them; the
  // scene's main camera is left as it is.
  Ref<Engine::Camera> Camera() const { return _camera; }
  void SetCamera(const Ref<Engine::Camera>& camera);
  // Without a canvas above it.
  bool IsRoot() const;
  RectTransform& Rect() const;

 private:
  void OnCreated() override;
  void AimCamera() const;

  Ref<Engine::Camera> _camera;
  RenderMode _mode = RenderMode::Overlay;
};

// Shows only what lies within its rectangle.
class Mask final : public Component {};

// A card that the parts of a dialog stand on.
class Panel final : public Component {};

}  // namespace Engine
