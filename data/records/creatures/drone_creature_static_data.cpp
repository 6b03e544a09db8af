#include "data/records/creatures/drone_creature_static_data.h"

namespace Zal {

EnumerationNames NamesOf(GeoType) {
  static constexpr auto NAMES = NumberedNames("Land", "Flying");
  return NAMES;
}

void DroneCreatureStaticData::Describe(Fields& fields) {
  fields("geot", Type);
  fields("sp", SpawnPosition);
  fields("ass", Asset);
}

AssetIdentifier DroneCreatureStaticData::DroneTemplate() const {
  return Asset.GetOr(
      {"creature000fallbackdrone", "Creature_Fallback_Drone.object", BundleSource::StreamingAssets});
}

}  // namespace Zal
