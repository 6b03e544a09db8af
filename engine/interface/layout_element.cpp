#include "engine/interface/layout_element.h"

namespace Engine {

void LayoutElement::Describe(Fields& fields) {
  fields("_ignoreLayout", IgnoresLayout);
  fields("_minWidth", MinWidth);
  fields("_minHeight", MinHeight);
  fields("_preferredWidth", PreferredWidth);
  fields("_preferredHeight", PreferredHeight);
  fields("_flexibleWidth", FlexibleWidth);
  fields("_flexibleHeight", FlexibleHeight);
}

LayoutSizes LayoutElement::SizesAlong(Axis axis) const {
  if (axis == Axis::Horizontal) return {MinWidth, PreferredWidth, FlexibleWidth};
  return {MinHeight, PreferredHeight, FlexibleHeight};
}

void LayoutElement::Prefer(Vector2 size) {
  PreferredWidth = size.X;
  PreferredHeight = size.Y;
}

void LayoutElement::Fix(Vector2 size) {
  Prefer(size);
  MinWidth = size.X;
  MinHeight = size.Y;
}

}  // namespace Engine
