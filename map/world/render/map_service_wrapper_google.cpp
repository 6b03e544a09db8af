#include "map/world/render/map_service_wrapper_google.h"

namespace Zal {

void MapServiceWrapperGoogle::SetStyle(const MapTexturer::Style& style) {
  for (TownMap::Layer& layer : _map->Layers()) {
    layer.Modifiers.clear();
    for (const auto& [name, colour] : style.Modifiers) {
      if (layer.Name == name) layer.Modifiers.push_back(colour);
    }
  }
  _map->MarkAsChanged();
}

}  // namespace Zal
