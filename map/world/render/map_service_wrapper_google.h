// The map service over the other kind of map kit. It is used with the places that belong to it, and takes a whole look at
// once instead of changes to single layers.
#pragma once
#include "map/geo/map_service_wrapper_base.h"
#include "map/world/render/map_texturer.h"
#include "map/world/render/town_map.h"

namespace Zal {

class MapServiceWrapperGoogle : public MapServiceWrapperBase {
 public:
  void Describe(Engine::Fields& fields) override { fields("_googleMap", _googleMap); }

  using MapServiceWrapperBase::FromLatLngToVector3;
  Engine::Vector3 FromLatLngToVector3(double latitude, double longitude) const override {
    return _googleMap->Projection().ToScene({latitude, longitude});
  }
  OrvLatLng FromVector3ToLatLng(Engine::Vector3 position) const override {
    return _googleMap->Projection().ToPlace(position);
  }
  void SetOrigin(const OrvLatLng& origin) override {
    _googleMap->Initialize(origin, static_cast<int32_t>(_googleMap->Zoom));
  }
  void SetStyle(const MapTexturer::Style& style);

  TownMap& GoogleService() const { return *_googleMap; }

 private:
  Engine::Ref<TownMap> _googleMap;
};

}  // namespace Zal
