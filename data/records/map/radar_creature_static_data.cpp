/*
 * Ties the short data keys to the links for a creature's look on the map, and falls back to a
 * bundled radar object for the main one.
 */
#include "data/records/map/radar_creature_static_data.h"

namespace Zal {

void RadarCreatureStaticData::Describe(Fields& fields) {
  fields("ass", Asset);
  fields("ast", AssetTracker);
  fields("avfxl", AssetVfxList);
}

AssetIdentifier RadarCreatureStaticData::RadarTemplate() const {
  return Asset.GetOr(
      {"creature000fallbackradar", "Creature_Fallback_Radar.object", BundleSource::StreamingAssets});
}

std::optional<AssetIdentifier> RadarCreatureStaticData::GetVfxTemplate(int32_t index) const {
  // Tested before the cast below, which would turn -1 into a huge index.
  if (index < 0 || index >= static_cast<int32_t>(AssetVfxList.size())) return std::nullopt;
  return AssetVfxList[static_cast<size_t>(index)].GetNoWarning();
}

}  // namespace Zal
