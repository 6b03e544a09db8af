// For lists of rows with places of their own, such as those of Rows (rows.h), within a ScrollView:
//
//   void OnCreated() override { _container = BeginAtTop(*_scrollRect); }
//   …
//   _scrollRect->Content->SetSizeDelta({0, heightOfAllRows});
//
// Or of cards side by side, which can be dragged once they need more room than the view has:
//
//   void OnCreated() override { _container = BeginAtLeft(*_scrollRect, HEIGHT); }
//   …
//   SetRowWidth(*_scrollRect, widthOfAllCards);
#pragma once
#include "engine/interface/scroll_view.h"

namespace Zal {

// What is scrolled is as wide as the view, and grows downwards. Answers the rows' parent.
inline Engine::SceneObject& BeginAtTop(Engine::ScrollView& view) {
  Engine::RectTransform& content = *view.Content;
  content.SetAnchors({0, 1}, {1, 1});
  content.SetPivot({0.5f, 1});
  return content.Owner();
}

// What is scrolled is as high as its cards, and grows to the right. Answers the cards' parent.
inline Engine::SceneObject& BeginAtLeft(Engine::ScrollView& view, float height) {
  Engine::RectTransform& content = *view.Content;
  content.SetAnchors({0, 0.5f}, {0, 0.5f});
  content.SetPivot({0, 0.5f});
  content.SetSizeDelta({0, height});
  view.ScrollsVertically = false;
  return content.Owner();
}
// Once the view has its own size. A row that fits stands in its middle.
inline void SetRowWidth(Engine::ScrollView& view, float width) {
  const float free = view.Rect().Width() - width;
  view.Content->SetSizeDelta({width, view.Content->SizeDelta().Y});
  view.ScrollsHorizontally = free < 0;
  view.Content->SetAnchoredPosition({free >= 0 ? free / 2 : view.Content->AnchoredPosition().X, 0});
}

}  // namespace Zal
