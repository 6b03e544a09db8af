// What an object on the map does: it gives supplies, offers a challenge, spawns a creature. A configuration
// (map_object_config.h) lists the features of its objects; the map makes them work. Live events bring
// features, too: code asks for what both answer, as in feature.As<IInteractionCapFeature>().
#pragma once
#include "data/records/record.h"

namespace Zal {

struct IMapObjectConfig;
struct IPveChallengeData;
struct IRadarTypeBucket;
struct IResourceLimitPerLevel;
struct ISpawnData;

struct IMapObjectFeature {
  virtual ~IMapObjectFeature() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  // By which the player's save tells the features of an object apart.
  virtual std::string GetTemporaryGuid() const = 0;
};

struct MapObjectFeatureBase : Record, IMapObjectFeature {
  static constexpr std::string_view DATABASE_KEY = "DB_MOFEATURE";

  std::string GetTemporaryGuid() const override;
};

// --- Supplies

struct IDefaultSDFeature {
  virtual ~IDefaultSDFeature() = default;
  virtual std::string GetSupplyDropType() const = 0;
  virtual int32_t GetCollectionCooldownMinutes() const = 0;
  virtual Ptr<RewardData> GetRewardData() const = 0;
  virtual std::string GetRewardName() const = 0;  // for developers
  virtual Ptr<RewardData> GetTeaseReward() const = 0;
  // How much more or less there is, in percent, when the player stands nearby or farther away.
  virtual float GetShortRangeModificationPercentage() const = 0;
  virtual float GetLongRangeModificationPercentage() const = 0;
  // Under which the server counts what the player received; and how much that may be.
  virtual Ptr<ResourceCapId> GetResourceCapId() const = 0;
  virtual std::string GetCapIdGuid() const = 0;
  virtual Ptr<IResourceLimitPerLevel> GetResourceLimitsPerLevel() const = 0;
};

struct DefaultSupplyDropFeature : MapObjectFeatureBase, IDefaultSDFeature {
  std::string SupplyDropType;
  int32_t CollectionCooldown = 15;  // in minutes
  DataLink<RewardData> Reward;
  DataLink<RewardData> TeaseReward;  // shown, but not given
  float ShortRangeModificationPercentage = 0;
  float LongRangeModificationPercentage = 0;
  DataLink<ResourceCapId> CapId;
  DataLink<ResourceLimitPerLevel> ResourceLimitsPerLevel;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetSupplyDropType() const override { return SupplyDropType; }
  int32_t GetCollectionCooldownMinutes() const override { return CollectionCooldown; }
  Ptr<RewardData> GetRewardData() const override { return Reward.Get(); }
  std::string GetRewardName() const override { return Reward.Name(); }
  Ptr<RewardData> GetTeaseReward() const override { return TeaseReward.GetNoWarning(); }
  float GetShortRangeModificationPercentage() const override { return ShortRangeModificationPercentage; }
  float GetLongRangeModificationPercentage() const override { return LongRangeModificationPercentage; }
  Ptr<ResourceCapId> GetResourceCapId() const override { return CapId.GetNoWarning(); }
  std::string GetCapIdGuid() const override { return CapId.Guid; }
  Ptr<IResourceLimitPerLevel> GetResourceLimitsPerLevel() const override;

  void Describe(Fields& fields) override;
};

// --- Battles and creatures

struct IPveChallengeFeature {
  virtual ~IPveChallengeFeature() = default;
  virtual std::optional<AssetIdentifier> GetArenaPrefabAssetId() const = 0;
  virtual std::optional<AssetIdentifier> GetFloatingObjectPrefabAssetId() const = 0;
  virtual std::optional<AssetIdentifier> GetFloatingFocusObjectPrefabAssetId() const = 0;
  virtual int32_t GetChallengeCooldownMinutes() const = 0;
  virtual Ptr<IPveChallengeData> GetPvEChallengeData() const = 0;
  virtual std::string GetPveChallengeDataGuid() const = 0;
};

struct PvEChallengeFeature : MapObjectFeatureBase, IPveChallengeFeature {
  TemplateLink Arena;
  // What floats above the arena, and what does while the player looks at it closely.
  TemplateLink FloatingObject;
  TemplateLink FloatingFocusObject;
  int32_t ChallengeCooldown = 15;  // in minutes
  DataLink<Zal::PVEChallengeData> PvEChallengeData;

  bool IsValid(const std::string& errorPrefix) const override;
  std::optional<AssetIdentifier> GetArenaPrefabAssetId() const override { return Arena.GetNoWarning(); }
  std::optional<AssetIdentifier> GetFloatingObjectPrefabAssetId() const override {
    return FloatingObject.GetNoWarning();
  }
  std::optional<AssetIdentifier> GetFloatingFocusObjectPrefabAssetId() const override {
    return FloatingFocusObject.GetNoWarning();
  }
  int32_t GetChallengeCooldownMinutes() const override { return ChallengeCooldown; }
  Ptr<IPveChallengeData> GetPvEChallengeData() const override;
  std::string GetPveChallengeDataGuid() const override { return PvEChallengeData.Guid; }

  void Describe(Fields& fields) override;
};

struct IDinoSpawnerFeature {
  virtual ~IDinoSpawnerFeature() = default;
  virtual Ptr<ISpawnData> GetSpawn() const = 0;
  // Which creatures appear, as at places of these types. Several are separated by ",".
  virtual std::string GetPlaceTypes() const = 0;
  virtual bool GetIsDinoPosOffset() const = 0;  // the creature stands beside the object
  // How often the player may hunt the event's creatures.
  virtual bool GetHasHuntLimit() const = 0;
  virtual int32_t GetHuntLimitCap() const = 0;
  // Live events bring the creatures of their place types with them.
  virtual int32_t GetTotalTypeWeight() const { return 0; }
  virtual std::vector<Ptr<IRadarTypeBucket>> GetRadarTypeBuckets() const;
};

struct DinoSpawnerFeature : MapObjectFeatureBase, IDinoSpawnerFeature {
  Ptr<SpawnData> Spawn;
  std::string PlaceTypes;
  bool IsDinoPosOffset = false;
  bool HasHuntLimit = false;
  int32_t HuntLimitCap = 0;

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<ISpawnData> GetSpawn() const override;
  std::string GetPlaceTypes() const override { return PlaceTypes; }
  bool GetIsDinoPosOffset() const override { return IsDinoPosOffset; }
  bool GetHasHuntLimit() const override { return HasHuntLimit; }
  int32_t GetHuntLimitCap() const override { return HuntLimitCap; }

  void Describe(Fields& fields) override;
};

// --- Smaller features

// How often the player can use the objects of an event.
struct IInteractionCapFeature {
  virtual ~IInteractionCapFeature() = default;
  virtual int32_t GetCap() const = 0;
};

struct InteractionCapFeature : MapObjectFeatureBase, IInteractionCapFeature {
  int32_t Cap = 0;

  bool IsValid(const std::string& errorPrefix) const override;
  int32_t GetCap() const override { return Cap; }

  void Describe(Fields& fields) override;
};

struct ILocalizedNameFeature {
  virtual ~ILocalizedNameFeature() = default;
  virtual std::string GetNameLocalizationId() const = 0;
};

struct LocalizedNameFeature : MapObjectFeatureBase, ILocalizedNameFeature {
  std::string NameLocalizationId;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetNameLocalizationId() const override { return NameLocalizationId; }

  void Describe(Fields& fields) override;
};

// Puts a further object at the same place, another one for subscribers.
struct IMapObjectSpawnerFeature {
  virtual ~IMapObjectSpawnerFeature() = default;
  virtual Ptr<IMapObjectConfig> GetDefaultConfigs() const = 0;
  virtual Ptr<IMapObjectConfig> GetVIPConfigs() const = 0;  // needed also when all get the same
  virtual std::string GetDefaultConfigsGuid() const = 0;
  virtual std::string GetVipConfigsGuid() const = 0;
  virtual bool GetLinkToEvent() const = 0;  // the further object belongs to the event, too
};

struct MapObjectSpawnerFeature : MapObjectFeatureBase, IMapObjectSpawnerFeature {
  DataLink<MapObjectConfig> DefaultConfigs;
  DataLink<MapObjectConfig> VIPConfigs;
  bool LinkTotEvent = true;

  // A configuration that leads back to itself is a problem like others.
  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<IMapObjectConfig> GetDefaultConfigs() const override;
  Ptr<IMapObjectConfig> GetVIPConfigs() const override;
  std::string GetDefaultConfigsGuid() const override { return DefaultConfigs.Guid; }
  std::string GetVipConfigsGuid() const override { return VIPConfigs.Guid; }
  bool GetLinkToEvent() const override { return LinkTotEvent; }

  void Describe(Fields& fields) override;
};

// The object offers the subscription.
struct IVipUpsellFeature {
  virtual ~IVipUpsellFeature() = default;
};
struct VipUpsellFeature : MapObjectFeatureBase, IVipUpsellFeature {
  bool IsValid(const std::string&) const override { return true; }
};

// The player can watch a video instead of waiting.
struct ISpeedUpVideoFeature {
  virtual ~ISpeedUpVideoFeature() = default;
};
struct SpeedUpVideoFeature : MapObjectFeatureBase, ISpeedUpVideoFeature {
  bool IsValid(const std::string&) const override { return true; }
};

// For the building under the object. The map leaves it as it is.
struct BuildingHighlightFeature : MapObjectFeatureBase {
  MaterialLink BuildingMaterial;
  MaterialLink BuildingRoofMaterial;
  float BuildingHeightScale = 1;

  bool IsValid(const std::string&) const override { return true; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
