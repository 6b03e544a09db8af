// Makes its object as big as its texts, images and layout groups ask for.
#pragma once
#include "engine/interface/layout.h"

namespace Engine {

enum class Fit { Unconstrained, MinSize, PreferredSize };

class SizeFitter : public LayoutController {
 public:
  void Describe(Fields& fields) override;
  void Arrange(Axis axis) override;
  bool SizesItself() const override { return true; }

  Fit HorizontalFit = Fit::Unconstrained;
  Fit VerticalFit = Fit::PreferredSize;

 protected:
  // Fits at once, so that switching it off and on again does.
  void OnEnabled() override;
};

}  // namespace Engine
