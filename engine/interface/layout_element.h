// Says how big an object wants to be in its layout group, or that the group leaves it alone. Sizes below zero
// are not set.
#pragma once
#include "engine/interface/layout.h"

namespace Engine {

class LayoutElement final : public Component, public LayoutSource {
 public:
  void Describe(Fields& fields) override;
  LayoutSizes SizesAlong(Axis axis) const override;

  // As large as this where there is room.
  void Prefer(Vector2 size);
  // Neither more nor less, unless the group expands its children.
  void Fix(Vector2 size);

  bool IgnoresLayout = false;
  float MinWidth = -1, MinHeight = -1;
  float PreferredWidth = -1, PreferredHeight = -1;
  float FlexibleWidth = -1, FlexibleHeight = -1;
};

}  // namespace Engine
