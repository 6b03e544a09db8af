// For overlays that only show some text: they cover the screen, and let all taps through.
#pragma once
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"

namespace Zal {

inline void CoverScreen(const Engine::Component& overlay) {
  auto& canvas = overlay.Owner().Add<Engine::Canvas>();
  canvas.SetSortingLayer("Error");
  canvas.SortingOrder = 17'000;
  overlay.Owner().Add<Engine::CanvasGroup>().BlocksRaycasts = false;
}

// So far below the screen's upper edge, between two shares of its width.
inline void PutAtTop(Engine::Text& text, float down, float height, float from, float to) {
  Engine::RectTransform& rect = Engine::RectOf(text);
  rect.SetAnchors({from, 1}, {to, 1});
  rect.SetSize({0, height});
  rect.SetAnchoredPosition({0, -down - height / 2});
}

}  // namespace Zal
