// Which objects a live event puts at which places of the map.
#pragma once
#include "commands/live_events/feature_objects.h"
#include "data/records/map/map_object_config.h"

namespace Zal {

// Weights and place types for one entry of a configuration's Types. IsValid accepts whatever
// stands here, so PlaceTypes is not checked at this level.
struct TypeConfigObject : Orvex::GlimraObject, ITypeConfig {
  bool IsAllTypeSupported = false;
  std::string PlaceTypes = "park";
  int32_t Weight = MAX_WEIGHT;

  bool IsValid(const std::string&) const override { return true; }
  bool GetAllTypesSupported() const override { return IsAllTypeSupported; }
  std::string GetPlaceTypes() const override { return PlaceTypes; }
  int32_t GetWeight() const override { return Weight; }
  void Describe(Fields& fields) override;
};

// A new kind needs its name at the same position in NamesOf, and a field, a key and a case in
// GetFeature before a holder can hand it out.
enum class FeatureType {
  Undefined,
  DefaultSupplyDropFeature,
  DinoSpawnerFeature,
  InteractionCapFeature,
  LocalizedNameFeature,
  MapObjectSpawnerFeature,
  ProminenceBoosterFeature,
  PveChallengeFeature,
  SpeedUpVideoFeature,
  VipUpsellFeature
};
EnumerationNames NamesOf(FeatureType);

// One feature of any kind.
struct FeatureBaseObject : Orvex::GlimraObject {
  // Decides alone which of the pointers below counts. Others may be filled too, but GetFeature
  // passes them over.
  Zal::FeatureType FeatureType = Zal::FeatureType::Undefined;
  Ptr<DefaultSDFeatureObject> DefaultSDFeature;
  Ptr<DinoSpawnerFeatureObject> DinoSpawnerFeature;
  Ptr<InteractionCapFeatureObject> InteractionCapFeature;
  Ptr<LocalizedNameFeatureObject> LocalizedNameFeature;
  Ptr<PveFeatureObject> PveChallengeFeature;
  Ptr<SpeedUpVideoFeatureObject> SpeedUpVideoFeature;
  Ptr<VipUpsellFeatureObject> VipUpsellFeature;

  // The one that the type names, or none.
  virtual Ptr<IMapObjectFeature> GetFeature() const;
  void Describe(Fields& fields) override;
};

// An object that another one spawned can't spawn any more.
struct FeatureSpawnerObject : FeatureBaseObject {};

// The holder for objects that stand on the map by themselves: it knows the spawner feature on top
// of those of the base.
struct FeatureObject : FeatureBaseObject {
  Ptr<MapObjectSpawnerFeatureObject> MapObjectSpawnerFeature;

  Ptr<IMapObjectFeature> GetFeature() const override;
  void Describe(Fields& fields) override;
};

// What configurations have in common apart from their features. The list of these comes from
// MapObjectConfigOf, because the type of the holders differs.
struct MapObjectConfigBaseObject : Orvex::GlimraObject, IMapObjectConfig {
  std::string Guid;
  TemplateLink MapObjectPrefab;
  DataLink<Zal::MapObjectOverride> MapObjectOverride;
  int32_t Priority = 3;
  int32_t LimitPerCell = 16;
  std::vector<Ptr<TypeConfigObject>> Types;

  std::optional<AssetIdentifier> GetMapObjectPrefabAssetId() const override {
    return MapObjectPrefab.GetNoWarning();
  }
  std::string GetMapObjectPrefabGuid() const override { return MapObjectPrefab.Guid; }
  Ptr<Zal::MapObjectOverride> GetMapObjectOverride() const override {
    return MapObjectOverride.GetNoWarning();
  }
  int32_t GetPriority() const override { return Priority; }
  int32_t GetLimitPerCell() const override { return LimitPerCell; }
  // Builds a new vector on each call, as a vector of pointers to objects doesn't convert to one of
  // pointers to the interface. Order and null entries stay as they are in Types.
  std::vector<Ptr<ITypeConfig>> GetConfigTypes() const override { return {Types.begin(), Types.end()}; }
  void Describe(Fields& fields) override;
};

// Feature is the type of the holder, not of the feature itself, and must offer GetFeature. The
// choice of holder settles whether the objects may spawn others.
template <class Feature>
struct MapObjectConfigOf : MapObjectConfigBaseObject {
  std::vector<Ptr<Feature>> FeatureList;

  std::vector<Ptr<IMapObjectFeature>> GetFeatureList() const override {
    std::vector<Ptr<IMapObjectFeature>> features;
    // An empty holder gives a null entry and isn't left out, so positions match those in
    // FeatureList: a holder, an empty one and a holder give three entries, the second null. A
    // holder whose type names nothing gives null too, so callers must test each entry.
    for (const Ptr<Feature>& feature : FeatureList)
      features.push_back(feature ? feature->GetFeature() : nullptr);
    return features;
  }
  void Describe(Fields& fields) override {
    fields("fl", FeatureList);
    MapObjectConfigBaseObject::Describe(fields);
  }
};

struct MapObjectConfigObject : MapObjectConfigOf<FeatureObject> {};
// Its holders lack the field for the spawner, so an entry of the type MapObjectSpawnerFeature
// comes out as null here.
struct MapObjectConfigSpawnerObject : MapObjectConfigOf<FeatureSpawnerObject> {};

}  // namespace Zal
