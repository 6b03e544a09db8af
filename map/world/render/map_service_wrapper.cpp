#include "map/world/render/map_service_wrapper.h"

#include "engine/core/contains.h"

namespace Zal {

void MapServiceWrapper::ClearGoModifiers() {
  for (TownMap::Layer& layer : _map->Layers()) layer.Modifiers.clear();
}

void MapServiceWrapper::AddLayerMaterialModifier(std::string_view name, const Engine::Colour& colour) {
  for (TownMap::Layer& layer : _map->Layers()) {
    if (!Engine::Contains(layer.Name, name)) continue;
    layer.Modifiers.push_back(colour);
    _map->MarkAsChanged();
  }
}

}  // namespace Zal
