// The map service over the map kit, which keeps the rest of the game away from that.
#pragma once
#include <string_view>

#include "map/geo/map_service_wrapper_base.h"
#include "map/world/render/town_map.h"

namespace Zal {

// What all kinds of map kit have in common.
class TownMapWrapper : public MapServiceWrapperBase {
 public:
  using MapServiceWrapperBase::FromLatLngToVector3;
  Engine::Vector3 FromLatLngToVector3(double latitude, double longitude) const override {
    return _map->Projection().ToScene({latitude, longitude});
  }
  OrvLatLng FromVector3ToLatLng(Engine::Vector3 position) const override {
    return _map->Projection().ToPlace(position);
  }
  void SetOrigin(const OrvLatLng& origin) override {
    _map->Initialize(origin, static_cast<int32_t>(_map->Zoom));
  }
  void SetVisible(bool visible) override { _map->Owner().SetActive(visible); }

  TownMap& Map() const { return *_map; }

 protected:
  Engine::Ref<TownMap> _map;
};

class MapServiceWrapper : public TownMapWrapper {
 public:
  void Describe(Engine::Fields& fields) override { fields("_mapboxMap", _map); }

  // --- The colours of the map's layers. All are cleared first, then those of the present look are added.
  void ClearGoModifiers();
  // To each layer whose name contains this one.
  void AddLayerMaterialModifier(std::string_view name, const Engine::Colour& colour);
};

}  // namespace Zal
