// The map service over the other kind of map kit. It is used with the places that belong to it, and takes a whole look at
// once instead of changes to single layers.
#pragma once
#include "map/world/render/map_service_wrapper.h"
#include "map/world/render/map_texturer.h"

namespace Zal {

class MapServiceWrapperGoogle : public TownMapWrapper {
 public:
  void Describe(Engine::Fields& fields) override { fields("_googleMap", _map); }
  void SetStyle(const MapTexturer::Style& style);
};

}  // namespace Zal
