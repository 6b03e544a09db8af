#include "engine/interface/raw_image.h"

#include "engine/rendering/texture.h"

namespace Engine {

void RawImage::Describe(Fields& fields) {
  fields("_texture", Texture);
  fields("_piece", Piece);
  Graphic::Describe(fields);
}

}  // namespace Engine
