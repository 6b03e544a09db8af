#include "engine/rendering/sorting_layer.h"

namespace Engine {

const std::vector<SortingLayer>& SortingLayer::All() {
  static const std::vector<SortingLayer> layers = [] {
    std::vector<SortingLayer> made;
    for (const char* name : {"Default", "HudBack", "HudMiddle", "HudFront", "Menu", "BottomBar", "TopBar",
                             "MenuOverlay", "Popup", "Error"}) {
      made.push_back({static_cast<int32_t>(made.size()), name});
    }
    return made;
  }();
  return layers;
}

const SortingLayer& SortingLayer::Find(std::string_view name) {
  for (const SortingLayer& layer : All()) {
    if (layer.Name == name) return layer;
  }
  return All().front();
}

const SortingLayer& SortingLayer::Find(int32_t id) {
  for (const SortingLayer& layer : All()) {
    if (layer.Id == id) return layer;
  }
  return All().front();
}

}  // namespace Engine
