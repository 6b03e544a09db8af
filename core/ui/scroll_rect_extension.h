// What a vertical scroll view shows.
#pragma once
#include <vector>

#include "engine/interface/scroll_view.h"

namespace Zal {

// A list item that knows its place in its list.
class IScrollRectElement {
 public:
  virtual int32_t GetIndex() const = 0;

 protected:
  ~IScrollRectElement() = default;
};

class ScrollRectExtension {
 public:
  // Pulled down past the top by more than a share of the way, or too short to scroll.
  static bool IsScrolledTop(const Engine::ScrollView& view, float scrollTopEpsilon);
  // At the bottom, past it, or too short to scroll.
  static bool IsScrolledBottom(const Engine::ScrollView& view, float scrollBottomEpsilon);

  // The indexes of the items of this kind that reach into the view, in the content's order.
  template <class T>
  static std::vector<int32_t> GetVisibleComponentIndexes(const Engine::ScrollView& view) {
    std::vector<int32_t> indexes;
    for (const Engine::SceneObject* child : view.Content->Owner().Children()) {
      const Engine::Ref<T> item = child->Get<T>();
      if (item && IsVisible(view, *child)) indexes.push_back(item->GetIndex());
    }
    return indexes;
  }

 private:
  static bool IsTooShort(const Engine::ScrollView& view);
  static bool IsVisible(const Engine::ScrollView& view, const Engine::SceneObject& child);
};

}  // namespace Zal
