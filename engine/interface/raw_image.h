// Shows a texture as it is, or a piece of it.
#pragma once
#include "engine/interface/graphic.h"

namespace Engine {

class RawImage : public Graphic {
 public:
  void Describe(Fields& fields) override;

  Ptr<Engine::Texture> Texture;
  // The piece that is shown, as fractions of the texture: left, bottom, width, height.
  Vector4 Piece{0, 0, 1, 1};
};

}  // namespace Engine
