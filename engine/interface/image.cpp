#include "engine/interface/image.h"

#include "engine/rendering/sprite.h"

namespace Engine {

void Image::Describe(Fields& fields) {
  fields("_sprite", Sprite);
  fields("_type", Type);
  fields("_fillMethod", Method);
  fields("_preserveAspect", PreservesAspect);
  fields("_pixelsPerUnitMultiplier", PixelsPerUnitMultiplier);
  fields("_fillAmount", _fillAmount);
  Graphic::Describe(fields);
}

void Image::MakeInvisible() {
  SetAlpha(0);
  IsRaycastTarget = false;
}

LayoutSizes Image::SizesAlong(Axis axis) const {
  if (!Sprite || !Sprite->Texture) return {-1, -1, -1};
  return {-1, axis == Axis::Horizontal ? Sprite->Piece.Width : Sprite->Piece.Height, -1};
}

void GradientImage::Describe(Fields& fields) {
  fields("_corners", Corners);
  Image::Describe(fields);
}

void GradientImage::CornerColours::Describe(Fields& fields) {
  fields("_topLeft", TopLeft);
  fields("_topRight", TopRight);
  fields("_bottomLeft", BottomLeft);
  fields("_bottomRight", BottomRight);
}

}  // namespace Engine
