// For the templates of a battle's interface: its colours, and parts that stand at a place of their own.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal::BattleParts {

using Engine::Colour;
using Engine::Hex;
using Engine::RectOf;
using Engine::TextAlignment;
using Engine::Vector2;

inline constexpr Colour ALLY = Hex(0x4FB02F), OPPONENT = Hex(0xD83E3A), NIGHT = Hex(0x0D1B2E, 0.82f);
inline constexpr Colour GOLD = Hex(0xFFC94D), GREY = Hex(0x647998);
inline constexpr float TURN_CARD_WIDTH = 184;           // in the order of turns, at the left
inline constexpr const char* POINT_ICON = "Icon_Star";  // for a creature that fell
inline constexpr const char* HELP_TAG = "<color=#9BE85A>";
inline constexpr const char* HARM_TAG = "<color=#FF9A8A>";

// At a point of the parent, which is a share of its size, and beside it by so much.
inline void Place(const Engine::Component& part, Vector2 anchor, Vector2 offset, Vector2 size) {
  PutPart(part.Owner(), {}, size);
  RectOf(part).SetAnchors(anchor, anchor);
  RectOf(part).SetAnchoredPosition(offset);
}
inline void PlaceLabel(Engine::Text& label, Vector2 place, Vector2 size, float fontSize,
                       TextAlignment alignment = TextAlignment::Centre) {
  PutPart(label.Owner(), place, size);
  StyleLabel(label, fontSize, alignment);
  label.IsBold = true;
  label.SetText("");
}
inline void PlaceSurface(Engine::GradientImage& surface, Vector2 place, Vector2 size, const Colour& colour) {
  PutPart(surface.Owner(), place, size);
  MakeSurface(surface, colour);
  surface.IsRaycastTarget = false;
}
// No plate is painted behind the parts then.
inline void GatherInPlace(const Engine::Component& thing, Vector2 size) {
  PutPart(GatherParts(thing), {}, size);
}
// The same for parts that stand anywhere on the screen.
inline void GatherOverScreen(const Engine::Component& thing) {
  PutPart(thing.Owner(), {}, {});
  RectOf(thing).Stretch();
  Engine::SceneObject& parts = GatherParts(thing);
  PutPart(parts, {}, {});
  RectOf(parts).Stretch();
}
inline void SetShown(const Engine::Component& part, bool isShown) {
  if (part.Owner().IsActive() != isShown) part.Owner().SetActive(isShown);
}

}  // namespace Zal::BattleParts
