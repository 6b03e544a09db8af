// How the map and its objects look while the map is dressed up, for the winter or for a feast.
#pragma once
#include "data/records/map/radar_setting.h"

namespace Zal {

struct MapObjectItem : Record {
  RadarSceneSettingEnum RadarSceneSetting = RadarSceneSettingEnum::Default;
  TemplateLink Prefab;
  std::vector<DataLink<MapObjectFeatureBase>> FeatureList;

  void Describe(Fields& fields) override;
};

// An object of the map; the first entry for an occasion counts.
struct MapObjectOverride : Record {
  std::vector<Ptr<MapObjectItem>> MapObjectItemList;

  void Describe(Fields& fields) override;
};
using MapObjectOverrideWrapper = AuthoredObjectWrapper<MapObjectOverride>;

struct RadarPrefabItem : Record {
  RadarSceneSettingEnum RadarSceneSetting = RadarSceneSettingEnum::Default;
  TemplateLink Prefab;

  void Describe(Fields& fields) override;
};

// The map itself.
struct RadarPrefabOverride : Record {
  std::vector<Ptr<RadarPrefabItem>> RadarPrefabItemList;

  void Describe(Fields& fields) override;
};
using RadarPrefabOverrideWrapper = AuthoredObjectWrapper<RadarPrefabOverride>;

}  // namespace Zal
