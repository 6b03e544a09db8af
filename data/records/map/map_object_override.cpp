/*
 * Ties the members of the four records for a dressed-up map to short keys; "rss" and "op" mean the
 * same in both kinds of item.
 */
#include "data/records/map/map_object_override.h"

namespace Zal {

void MapObjectItem::Describe(Fields& fields) {
  fields("rss", RadarSceneSetting);
  fields("op", Prefab);
  fields("fl", FeatureList);
}

void MapObjectOverride::Describe(Fields& fields) { fields("il", MapObjectItemList); }

void RadarPrefabItem::Describe(Fields& fields) {
  fields("rss", RadarSceneSetting);
  fields("op", Prefab);
}

void RadarPrefabOverride::Describe(Fields& fields) { fields("il", RadarPrefabItemList); }

}  // namespace Zal
