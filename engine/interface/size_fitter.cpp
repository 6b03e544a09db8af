#include "engine/interface/size_fitter.h"

namespace Engine {

void SizeFitter::Describe(Fields& fields) {
  fields("_horizontalFit", HorizontalFit);
  fields("_verticalFit", VerticalFit);
}

void SizeFitter::Arrange(Axis axis) {
  const Fit fit = axis == Axis::Horizontal ? HorizontalFit : VerticalFit;
  if (fit == Fit::Unconstrained) return;
  RectTransform& rectangle = RectOf(*this);
  const LayoutSizes sizes = Layout::SizesOf(rectangle, axis);
  rectangle.SetSizeAlong(axis, fit == Fit::MinSize ? sizes.Min : sizes.Preferred);
}

void SizeFitter::OnEnabled() {
  LayoutController::OnEnabled();
  Arrange(Axis::Horizontal);
  Arrange(Axis::Vertical);
}

}  // namespace Engine
