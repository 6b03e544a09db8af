// What the objects do that live events put on the map. The map makes them work as it does authored ones.
#pragma once
#include "commands/live_events/challenge_objects.h"
#include "commands/live_events/spawner_objects.h"
#include "data/records/resources/resource_limit_per_level.h"

namespace Zal {

// A declaration is enough for the Ptr fields of MapObjectSpawnerFeatureObject. Code that looks
// inside the configs or converts them to IMapObjectConfig needs the full type and belongs in the
// .cpp file.
struct MapObjectConfigSpawnerObject;

// --- Limits of supplies

struct ResourceTypeCapObject : Orvex::GlimraObject, IResourceTypeCap {
  DataLink<ResourceTypeData> ResourceType;
  int32_t MaxAmount = 0;

  bool IsValid(const std::string&) const override { return true; }
  Ptr<ResourceTypeData> GetResourceType() const override { return ResourceType.Get(); }
  // Widened from the 32 bits of the field to the 64 of the interface.
  int64_t GetMaxAmount() const override { return MaxAmount; }
  void Describe(Fields& fields) override;
};

struct PerLevelListObject : Orvex::GlimraObject, IPerLevelList {
  int32_t Level = 0;
  std::vector<Ptr<ResourceTypeCapObject>> ResourceList;

  int64_t GetLevel() const override { return Level; }
  std::vector<Ptr<IResourceTypeCap>> GetResourceList() const override {
    // A vector of object pointers doesn't convert to a vector of interface pointers, so a new one
    // is filled element by element. Adding to or removing from the result leaves ResourceList as
    // it was.
    return {ResourceList.begin(), ResourceList.end()};
  }
  void Describe(Fields& fields) override;
};

struct ResourceLimitPerLevelObject : Orvex::GlimraObject, IResourceLimitPerLevel {
  std::string Guid;
  std::vector<Ptr<PerLevelListObject>> PlayerLevelList;

  std::vector<Ptr<IPerLevelList>> GetPlayerLevelList() const override {
    // Built anew on each call, as in GetResourceList, so a caller that loops should keep the
    // result.
    return {PlayerLevelList.begin(), PlayerLevelList.end()};
  }
  void Describe(Fields& fields) override;
};

// --- The features

// By its GUID, the player's save tells a feature apart from the others.
template <class... Kinds>
struct FeatureOf : Orvex::GlimraObject, IMapObjectFeature, Kinds... {
  std::string Guid;

  std::string GetTemporaryGuid() const override { return Guid; }
  // The default for features with nothing to check. Those that depend on other objects, such as a
  // challenge or spawner configs, override it.
  bool IsValid(const std::string&) const override { return true; }
  // An override of Describe has to call this one as well, or the GUID is left out.
  void Describe(Fields& fields) override { fields("guid", Guid); }
};

struct DefaultSDFeatureObject : FeatureOf<IDefaultSDFeature> {
  std::string SupplyDropType;
  int32_t CollectionCooldownMinutes = 15;
  DataLink<RewardData> Reward;
  DataLink<RewardData> TeaseReward;  // shown, but not given
  int32_t ShortRangeModificationPercentage = 0;
  int32_t LongRangeModificationPercentage = 0;
  DataLink<ResourceCapId> CapId;
  Ptr<ResourceLimitPerLevelObject> ResourceLimitsPerLevel;

  bool IsValid(const std::string& errorPrefix) const override {
    // The limits are optional: a drop without them is valid, and one with them is as valid as they
    // are.
    return !ResourceLimitsPerLevel || ResourceLimitsPerLevel->IsValid(errorPrefix);
  }
  std::string GetSupplyDropType() const override { return SupplyDropType; }
  int32_t GetCollectionCooldownMinutes() const override { return CollectionCooldownMinutes; }
  Ptr<RewardData> GetRewardData() const override { return Reward.Get(); }
  std::string GetRewardName() const override { return Reward.Name(); }
  // Uses GetNoWarning where GetRewardData uses Get, and IsValid doesn't ask for a tease reward, so
  // callers should be ready for none.
  Ptr<RewardData> GetTeaseReward() const override { return TeaseReward.GetNoWarning(); }
  float GetShortRangeModificationPercentage() const override {
    // Only the type changes, not the scale: 50 stays 50.0 and does not become 0.5, unlike the
    // percents in constraint_objects.h.
    return static_cast<float>(ShortRangeModificationPercentage);
  }
  float GetLongRangeModificationPercentage() const override {
    return static_cast<float>(LongRangeModificationPercentage);
  }
  Ptr<ResourceCapId> GetResourceCapId() const override { return CapId.GetNoWarning(); }
  // Read from the link itself, without looking up the ResourceCapId it points to.
  std::string GetCapIdGuid() const override { return CapId.Guid; }
  Ptr<IResourceLimitPerLevel> GetResourceLimitsPerLevel() const override { return ResourceLimitsPerLevel; }
  void Describe(Fields& fields) override;
};

struct InteractionCapFeatureObject : FeatureOf<IInteractionCapFeature> {
  int32_t Cap = 1;

  int32_t GetCap() const override { return Cap; }
  void Describe(Fields& fields) override;
};

struct LocalizedNameFeatureObject : FeatureOf<ILocalizedNameFeature> {
  std::string NameLocalizationId;

  std::string GetNameLocalizationId() const override { return NameLocalizationId; }
  void Describe(Fields& fields) override;
};

// This feature and the next have no data beyond the GUID, so the Describe and IsValid of FeatureOf
// are enough for them.
struct SpeedUpVideoFeatureObject : FeatureOf<ISpeedUpVideoFeature> {};
struct VipUpsellFeatureObject : FeatureOf<IVipUpsellFeature> {};

struct PveFeatureObject : FeatureOf<IPveChallengeFeature> {
  TemplateLink ArenaPrefab;
  TemplateLink FloatingObjectPrefab;
  TemplateLink FloatingFocusObjectPrefab;
  int32_t ChallengeCooldownMinutes = 15;
  Ptr<PveChallengeObject> PvEChallengeObject;

  bool IsValid(const std::string& errorPrefix) const override {
    // Here the challenge is required, so null is invalid, and the test for it has to come first to
    // guard the call. The three prefabs are not checked.
    return PvEChallengeObject && PvEChallengeObject->IsValid(errorPrefix);
  }
  std::optional<AssetIdentifier> GetArenaPrefabAssetId() const override { return ArenaPrefab.GetNoWarning(); }
  std::optional<AssetIdentifier> GetFloatingObjectPrefabAssetId() const override {
    return FloatingObjectPrefab.GetNoWarning();
  }
  std::optional<AssetIdentifier> GetFloatingFocusObjectPrefabAssetId() const override {
    return FloatingFocusObjectPrefab.GetNoWarning();
  }
  int32_t GetChallengeCooldownMinutes() const override { return ChallengeCooldownMinutes; }
  // Hands out the held object itself under its interface, or null if there is none.
  Ptr<IPveChallengeData> GetPvEChallengeData() const override { return PvEChallengeObject; }
  std::string GetPveChallengeDataGuid() const override {
    // Empty without a challenge, a case that IsValid rejects but this getter still has to survive.
    return PvEChallengeObject ? PvEChallengeObject->Guid : "";
  }
  void Describe(Fields& fields) override;
};

struct MapObjectSpawnerFeatureObject : FeatureOf<IMapObjectSpawnerFeature> {
  // IsValid demands both this and VIPConfigs, though the getters also cope with null.
  Ptr<MapObjectConfigSpawnerObject> DefaultConfigs;
  Ptr<MapObjectConfigSpawnerObject> VIPConfigs;
  bool LinkTotEvent = true;

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<IMapObjectConfig> GetDefaultConfigs() const override;
  Ptr<IMapObjectConfig> GetVIPConfigs() const override;
  std::string GetDefaultConfigsGuid() const override;
  std::string GetVipConfigsGuid() const override;
  // The interface's name for LinkTotEvent, which is true unless set otherwise.
  bool GetLinkToEvent() const override { return LinkTotEvent; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
