/*
 * Gives the features of live event map objects, and the supply limits they use, their short keys.
 * A feature's Describe lists its own fields and ends with FeatureOf::Describe, which adds the
 * GUID. The spawner's methods are here too, because they need the full type of its configs, which
 * the header only declares.
 */
#include "commands/live_events/feature_objects.h"

#include "commands/live_events/map_object_config_object.h"

namespace Zal {

void ResourceTypeCapObject::Describe(Fields& fields) {
  fields("res", ResourceType);
  fields("max", MaxAmount);
}

void PerLevelListObject::Describe(Fields& fields) {
  fields("lvl", Level);
  fields("rtc", ResourceList);
}

void ResourceLimitPerLevelObject::Describe(Fields& fields) {
  fields("guid", Guid);
  fields("lst", PlayerLevelList);
}

void DefaultSDFeatureObject::Describe(Fields& fields) {
  fields("sdt", SupplyDropType);
  fields("ccd", CollectionCooldownMinutes);
  fields("rew", Reward);
  fields("trew", TeaseReward);
  fields("srr", ShortRangeModificationPercentage);
  fields("lrr", LongRangeModificationPercentage);
  fields("rcid", CapId);
  fields("rlpl", ResourceLimitsPerLevel);
  // FeatureOf without arguments means this struct's own base, FeatureOf<IDefaultSDFeature>.
  FeatureOf::Describe(fields);
}

void InteractionCapFeatureObject::Describe(Fields& fields) {
  fields("c", Cap);
  FeatureOf::Describe(fields);
}

void LocalizedNameFeatureObject::Describe(Fields& fields) {
  fields("nlid", NameLocalizationId);
  FeatureOf::Describe(fields);
}

void PveFeatureObject::Describe(Fields& fields) {
  fields("ap", ArenaPrefab);
  fields("fo", FloatingObjectPrefab);
  fields("ffo", FloatingFocusObjectPrefab);
  fields("ccd", ChallengeCooldownMinutes);
  fields("pve", PvEChallengeObject);
  FeatureOf::Describe(fields);
}

void MapObjectSpawnerFeatureObject::Describe(Fields& fields) {
  fields("mdsc", DefaultConfigs);
  fields("mvsc", VIPConfigs);
  fields("mlte", LinkTotEvent);
  FeatureOf::Describe(fields);
}

bool MapObjectSpawnerFeatureObject::IsValid(const std::string& errorPrefix) const {
  // Worked out before the VIP configs are looked at, so that a fault in the default ones doesn't
  // keep the VIP ones from being checked and reported. Both sets must be there and valid.
  const bool isDefaultValid = DefaultConfigs && DefaultConfigs->IsValid(errorPrefix);
  return VIPConfigs && VIPConfigs->IsValid(errorPrefix) && isDefaultValid;
}

Ptr<IMapObjectConfig> MapObjectSpawnerFeatureObject::GetDefaultConfigs() const { return DefaultConfigs; }
Ptr<IMapObjectConfig> MapObjectSpawnerFeatureObject::GetVIPConfigs() const { return VIPConfigs; }

std::string MapObjectSpawnerFeatureObject::GetDefaultConfigsGuid() const {
  // Without configs the GUID is empty, so callers need no null check.
  return DefaultConfigs ? DefaultConfigs->Guid : "";
}
std::string MapObjectSpawnerFeatureObject::GetVipConfigsGuid() const {
  return VIPConfigs ? VIPConfigs->Guid : "";
}

}  // namespace Zal
