/*
 * Answers questions about a scroll view from its current layout, without keeping any state. The
 * view's content must be set, as its height is read before anything else when an end is asked
 * about.
 */
#include "core/ui/scroll_rect_extension.h"

namespace Zal {

bool ScrollRectExtension::IsTooShort(const Engine::ScrollView& view) {
  return view.Content->Height() < view.Viewport().Height();
}

bool ScrollRectExtension::IsScrolledTop(const Engine::ScrollView& view, float scrollTopEpsilon) {
  // Resting exactly at 1 isn't enough, even with an epsilon of 0, whereas resting at 0 does count
  // as the bottom.
  return IsTooShort(view) || view.VerticalPosition() > 1 + scrollTopEpsilon;
}

bool ScrollRectExtension::IsScrolledBottom(const Engine::ScrollView& view, float scrollBottomEpsilon) {
  return IsTooShort(view) || view.VerticalPosition() <= scrollBottomEpsilon;
}

bool ScrollRectExtension::IsVisible(const Engine::ScrollView& view, const Engine::SceneObject& child) {
  const Engine::Ref<Engine::RectTransform> place = child.Get<Engine::RectTransform>();
  if (!place) return false;
  const Engine::Rectangle frame = view.Rect().LocalRectangle();
  const Engine::Rectangle item = place->LocalRectangle();
  // The item's edges are relative to its own origin, so that origin is first brought into the
  // view's space.
  const float height = view.Owner().ToLocal(child.Position()).Y;
  return height + item.Bottom() <= frame.Top() && height + item.Top() >= frame.Bottom();
}

}  // namespace Zal
