// Draws a sprite or a line in the scene, beside what the interface shows. Sprites lie in their object's own
// plane.
#pragma once
#include <vector>

#include "engine/rendering/renderer.h"
#include "engine/rendering/sprite.h"

namespace Engine {

class SpriteRenderer final : public Renderer {
 public:
  void Describe(Fields& fields) override {
    fields("_sprite", Sprite);
    fields("_color", Colour);
    Renderer::Describe(fields);
  }
  Ptr<Engine::Sprite> Sprite;
  Engine::Colour Colour;
};

class LineRenderer final : public Renderer {
 public:
  void Describe(Fields& fields) override {
    fields("_points", Points);
    fields("_width", Width);
    Renderer::Describe(fields);
  }
  std::vector<Vector3> Points;  // in the world
  float Width = 0.1f;
};

}  // namespace Engine
