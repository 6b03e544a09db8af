// The small button on the corner of a reward's picture, which tells what is in it. It takes no room in the cell, so that
// all cells are alike. To be called from ArrangeTemplate.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/layout_element.h"

namespace Zal {

inline void PutInfoButtonOnCorner(const Engine::Button& button) {
  button.Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectTransform& rectangle = Engine::RectOf(button);
  rectangle.SetAnchors({1, 1}, {1, 1});
  rectangle.SetAnchoredPosition({-28, -28});
  rectangle.SetSize({64, 64});
}

}  // namespace Zal
