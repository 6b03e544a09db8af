// Paints what the player sees, so that people and tests can look at it:
//
//   SavePng(Painter::Paint(world), "screen.png");
//
// Where there is no authored art, parts look as their role and their name say (look.h, theme.h, symbols.h).
#pragma once
#include <optional>

#include "engine/painter/drawing.h"
#include "engine/painter/picture.h"
#include "engine/scene/forward.h"

namespace Engine {

class Painter {
 public:
  // One pixel for each unit of the screen.
  static Picture Paint(World& world);
  // On a picture of any size in the screen's proportions, which is painted over.
  static void Paint(World& world, Picture& picture);
  // The same for a picture that nobody else changes, with what it shows since the last time: only the tiles that look
  // different are painted. Answers whether there are any.
  static bool Paint(World& world, Picture& picture, std::optional<Drawing>& shown);
  // What the main camera sees, without the interface: for photos and films. Any thread may draw it.
  static Drawing ViewOf(World& world, int width, int height);
};

}  // namespace Engine
