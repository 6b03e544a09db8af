// For lists of rows with places of their own, such as those of Rows (rows.h), within a ScrollView:
//
//   void OnCreated() override { _container = BeginAtTop(*_scrollRect); }
//   …
//   _scrollRect->Content->SetSizeDelta({0, heightOfAllRows});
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

}  // namespace Zal
