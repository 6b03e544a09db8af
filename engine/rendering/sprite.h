// A named piece of a texture, as images show it. Never changed once it is shared.
#pragma once
#include <string>

#include "engine/core/ptr.h"
#include "engine/math/vector.h"
#include "engine/rendering/texture.h"

namespace Engine {

class Sprite : public Object {
 public:
  Sprite() = default;
  explicit Sprite(std::string name) : Name(std::move(name)) {}
  // Cuts a piece out of a texture, in pixels from its lower left corner.
  Sprite(std::string name, Ptr<Engine::Texture> texture, Rectangle piece, float pixelsPerUnit = 100)
      : Name(std::move(name)), Texture(std::move(texture)), Piece(piece), PixelsPerUnit(pixelsPerUnit) {}

  std::string Name;
  Ptr<Engine::Texture> Texture;
  Rectangle Piece;
  float PixelsPerUnit = 100;
  // The point that is placed, as fractions of the piece from its lower left corner.
  Vector2 Pivot{0.5f, 0.5f};
};

}  // namespace Engine
