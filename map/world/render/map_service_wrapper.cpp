#include "map/world/render/map_service_wrapper.h"

namespace Zal {

void MapServiceWrapper::ClearGoModifiers() {
  for (TownMap::Layer& layer : _map->Layers()) layer.Modifiers.clear();
}

void MapServiceWrapper::AddLayerMaterialModifier(std::string_view name, const Engine::Colour& colour) {
  for (TownMap::Layer& layer : _map->Layers()) {
    if (layer.Name.find(name) == std::string::npos) continue;
    layer.Modifiers.push_back(colour);
    _map->MarkAsChanged();
  }
}

}  // namespace Zal
