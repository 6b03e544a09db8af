#include "ui/widgets/card_parts.h"

#include <algorithm>

namespace Zal {

void PlacePart(const Engine::Component& part, const Engine::Rectangle& area) {
  Engine::RectTransform& rectangle = Engine::RectOf(part);
  rectangle.SetPivot({0, 0});
  rectangle.SetAnchors({0, 0}, {0, 0});
  rectangle.SetAnchoredPosition({area.X, area.Y});
  rectangle.SetSizeDelta({area.Width, area.Height});
}

void PlaceFromTop(const Engine::Component& part, float left, float top, Engine::Vector2 size) {
  PlacePart(part, {0, 0, size.X, size.Y});
  Engine::RectOf(part).SetAnchors({0, 1}, {0, 1});
  Engine::RectOf(part).SetAnchoredPosition({left, -top - size.Y});
}

void FillBelow(const Engine::Component& part, float top) {
  Engine::RectOf(part).Stretch();
  Engine::RectOf(part).SetOffsetMax({0, -top});
}

void StyleLabel(Engine::Text& label, float size, Engine::TextAlignment alignment) {
  constexpr float LEAST_SIZE = 28;  // what is smaller can't be read on a phone
  label.FontSize = std::max(size, LEAST_SIZE);
  label.Alignment = alignment;
  label.IsBold = true;
  label.Wraps = false;
  label.IsRaycastTarget = false;
  label.SetText("");
}

void MakeSurface(Engine::GradientImage& surface, const Engine::Colour& colour) {
  constexpr Engine::Colour LOWER = Engine::Hex(0xA9B7CA);
  surface.Corners = {{}, {}, LOWER, LOWER};
  surface.Colour = colour;
  surface.IsRaycastTarget = false;
}

}  // namespace Zal
