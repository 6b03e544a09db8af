// Which objects appear at which places of the map. Authored data and live events have such configurations.
#pragma once
#include "data/records/map/map_object_feature.h"

namespace Zal {

// A place on the map, as far as the choice of its objects depends on it.
struct MapPlace {
  uint64_t PointId = 0;            // the id of the smallest map cell around it
  std::vector<std::string> Types;  // such as "park"
};

// Places of some types, and how many of them get an object.
struct ITypeConfig {
  static constexpr int32_t MAX_WEIGHT = 100;

  virtual ~ITypeConfig() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual bool GetAllTypesSupported() const = 0;
  virtual std::string GetPlaceTypes() const = 0;  // several are separated by ","
  virtual int32_t GetWeight() const = 0;          // in percent

  bool Accepts(const MapPlace& place) const;
};

struct IMapObjectConfig {
  virtual ~IMapObjectConfig() = default;
  virtual std::optional<AssetIdentifier> GetMapObjectPrefabAssetId() const = 0;
  virtual std::string GetMapObjectPrefabGuid() const = 0;
  // None stands for a feature that doesn't exist.
  virtual std::vector<Ptr<IMapObjectFeature>> GetFeatureList() const = 0;
  // What the object becomes while the map is dressed up; or none.
  virtual Ptr<MapObjectOverride> GetMapObjectOverride() const = 0;
  virtual int32_t GetPriority() const = 0;      // the highest comes first
  virtual int32_t GetLimitPerCell() const = 0;  // how many of them a map cell has at most
  virtual std::vector<Ptr<ITypeConfig>> GetConfigTypes() const = 0;

  bool IsValid(const std::string& errorPrefix) const;
  // Whether the place gets such an object. The first entry for its types decides, by a chance that is the
  // same for all players and for the whole time of an event.
  bool IsConfigValidForLocation(const MapPlace& place, std::string_view eventTrackingId = "") const;
  // HasFeature<IInteractionCapFeature>()
  template <class Feature>
  bool HasFeature() const {
    for (const auto& feature : GetFeatureList()) {
      if (feature.template As<Feature>()) return true;
    }
    return false;
  }

  // For messages.
  std::string GetConfigTypesAsString() const;
  std::string GetStringRepresentation() const;
};

struct TypeConfig : Record, ITypeConfig {
  bool IsAllTypeSupported = false;
  std::string PlaceTypes = "park";
  int32_t Weight = MAX_WEIGHT;

  bool IsValid(const std::string& errorPrefix) const override;
  bool GetAllTypesSupported() const override { return IsAllTypeSupported; }
  std::string GetPlaceTypes() const override { return PlaceTypes; }
  int32_t GetWeight() const override { return Weight; }

  void Describe(Fields& fields) override;
};

struct MapObjectConfig : Record, IMapObjectConfig {
  static constexpr std::string_view DATABASE_KEY = "DB_MOCONFIG";

  TemplateLink Prefab;
  std::vector<DataLink<MapObjectFeatureBase>> FeatureList;
  DataLink<Zal::MapObjectOverride> MapObjectOverride;
  int32_t Priority = 0;
  int32_t LimitPerCell = 3;
  std::vector<Ptr<TypeConfig>> Types;

  std::optional<AssetIdentifier> GetMapObjectPrefabAssetId() const override { return Prefab.GetNoWarning(); }
  std::string GetMapObjectPrefabGuid() const override { return Prefab.Guid; }
  std::vector<Ptr<IMapObjectFeature>> GetFeatureList() const override;
  Ptr<Zal::MapObjectOverride> GetMapObjectOverride() const override {
    return MapObjectOverride.GetNoWarning();
  }
  int32_t GetPriority() const override { return Priority; }
  int32_t GetLimitPerCell() const override { return LimitPerCell; }
  std::vector<Ptr<ITypeConfig>> GetConfigTypes() const override { return {Types.begin(), Types.end()}; }

  void Describe(Fields& fields) override;
};
using MapObjectConfigWrapper = AuthoredObjectWrapper<MapObjectConfig>;

// The objects of the map without any live event.
struct MapObjectConfigManager : Record {
  static constexpr std::string_view CONFIG_KEY = "MO_CONFIG_MANAGER";

  std::vector<DataLink<MapObjectConfig>> DefaultConfigs;
  std::vector<DataLink<MapObjectConfig>> VipConfigs;  // in place of the others, for subscribers

  void Describe(Fields& fields) override;
};
using MapObjectConfigManagerWrapper = AuthoredObjectWrapper<MapObjectConfigManager>;

}  // namespace Zal
