// Everything that the interface shows, in the order in which it is drawn: what the painter paints, and what a
// finger can touch from the last one on.
#pragma once
#include <vector>

#include "engine/interface/graphic.h"

namespace Engine {

struct ShownGraphic {
  Ref<Engine::Graphic> Graphic;
  // Instead of a graphic: an object that arranges its children automatically, for the painter to frame.
  Ref<RectTransform> Group;
  // The canvas in the world that it belongs to, which is seen through the main camera; none for the screen.
  Ref<Engine::Canvas> Canvas;
  Rectangle Clip;              // on the screen
  float Alpha = 1;             // of the canvas groups above it
  bool BlocksRaycasts = true;  // as the canvas groups above it let it
};

std::vector<ShownGraphic> ShownGraphics(World& world);
// The object that a touch at a point of the screen reaches among these, or none.
Ref<SceneObject> TouchedObject(const std::vector<ShownGraphic>& shown, Vector2 point);

}  // namespace Engine
