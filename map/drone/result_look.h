// How the results of hunts look: their parts, which have places of their own, stand on a panel with a heading.
#pragma once
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

constexpr float HEADING = 84;  // of its middle below the upper edge

// For the arranging of templates, before the parts get their places.
inline Engine::Image& PutOnPanel(const Engine::Component& result, Engine::Text& title, Engine::Vector2 size) {
  Engine::SceneObject& parts = GatherParts(result);
  PutPart(parts, {}, size);
  Engine::SceneObject& panel = parts.AddChild("Panel");
  panel.SetSiblingIndex(0);
  panel.Add<Engine::Panel>();
  auto& surface = panel.Add<Engine::Image>();
  title.Owner().SetParent(&panel, Engine::KeepPlace::Local);
  PutPart(panel, {}, size);
  PutPart(title.Owner(), {0, size.Y / 2 - HEADING}, {size.X - 60, 80});
  title.Alignment = Engine::TextAlignment::Centre;
  title.FontSize = 62;
  title.IsBold = true;
  return surface;
}

}  // namespace Zal
