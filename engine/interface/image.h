// Shows a sprite, or without one a plain shape, which may be filled in part.
#pragma once
#include <array>

#include "engine/interface/graphic.h"
#include "engine/interface/layout.h"

namespace Engine {

enum class ImageType { Simple, Sliced, Tiled, Filled };
enum class FillMethod { Horizontal, Vertical, Radial };

class Image : public Graphic, public LayoutSource {
 public:
  void Describe(Fields& fields) override;
  LayoutSizes SizesAlong(Axis axis) const override;

  Ptr<Engine::Sprite> Sprite;
  ImageType Type = ImageType::Simple;
  FillMethod Method = FillMethod::Horizontal;
  bool PreservesAspect = false;
  float PixelsPerUnitMultiplier = 1;

  // From 0 to 1; other amounts are cut to that.
  float FillAmount() const { return _fillAmount; }
  void SetFillAmount(float amount) { _fillAmount = Clamp01(amount); }

  // Nothing is seen of it, and touches go through. Keeps a group of parts from getting a plate of its own.
  void MakeInvisible();

 private:
  float _fillAmount = 1;
};

// An image with a colour for each corner, multiplied with its own colour. Only the left ones are painted, from top to
// bottom.
class GradientImage : public Image {
 public:
  void Describe(Fields& fields) override;

  struct CornerColours {
    Engine::Colour TopLeft, TopRight, BottomLeft, BottomRight;
    bool operator==(const CornerColours&) const = default;
    void Describe(Fields& fields);
  };
  CornerColours Corners;
};

}  // namespace Engine
