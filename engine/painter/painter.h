// Paints what the interface shows, so that people and tests can look at it:
//
//   SavePng(Painter::Paint(world), "screen.png");
//
// Images without a picture are plain shapes that carry their name; texts are texts.
#pragma once
#include "engine/painter/picture.h"
#include "engine/scene/forward.h"

namespace Engine {

class Painter {
 public:
  // One pixel for each unit of the screen.
  static Picture Paint(World& world);
};

}  // namespace Engine
