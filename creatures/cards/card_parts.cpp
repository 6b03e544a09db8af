#include "creatures/cards/card_parts.h"

namespace Zal {

void PlacePart(const Engine::Component& part, const Engine::Rectangle& area) {
  Engine::RectTransform& rectangle = Engine::RectOf(part);
  rectangle.SetPivot({0, 0});
  rectangle.SetAnchors({0, 0}, {0, 0});
  rectangle.SetAnchoredPosition({area.X, area.Y});
  rectangle.SetSizeDelta({area.Width, area.Height});
}

void StyleLabel(Engine::Text& label, float size, Engine::TextAlignment alignment) {
  label.FontSize = size;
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
