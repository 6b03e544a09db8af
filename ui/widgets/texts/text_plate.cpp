#include "ui/widgets/texts/text_plate.h"

#include "ui/widgets/template_parts.h"

namespace Zal {

void TextPlate::PutBehind(Engine::Text& text) {
  Engine::SceneObject& object = text.Owner().Parent()->AddChild(text.Owner().Name() + "Overlay");
  object.SetSiblingIndex(text.Owner().SiblingIndex());
  auto& plate = object.Add<TextPlate>();
  plate._text = text;
  plate._surface = object.Add<Engine::Image>();
  plate._surface->IsRaycastTarget = false;
  PutPart(object, {}, {});
}

void TextPlate::Describe(Engine::Fields& fields) {
  fields("_text", _text, Engine::LeftEmpty{});
  fields("_surface", _surface, Engine::LeftEmpty{});
}

void TextPlate::OnLateFrame() {
  const bool isShown = _text && _text->Owner().IsActive() && _text->CharacterCount() > 0;
  _surface->SetEnabled(isShown);
  if (!isShown) return;
  const Engine::RectTransform& place = _text->Rect();
  const Engine::Vector2 size = _text->PreferredSize(place.Width());
  const float margin = _text->FontSize;
  _surface->Rect().SetAnchors(place.AnchorMin(), place.AnchorMax());
  _surface->Rect().SetAnchoredPosition(place.AnchoredPosition());
  _surface->Rect().SetSize({std::min(size.X, place.Width()) + margin, size.Y + margin * 0.5f});
  _surface->SetAlpha(_text->Colour.A);
  Owner().LocalScale = _text->Owner().LocalScale;
}

}  // namespace Zal
