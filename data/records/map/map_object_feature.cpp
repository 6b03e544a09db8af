/*
 * Follows the links of map object features to other records and checks the authored values. Each
 * check puts its own feature's name behind the caller's prefix and carries on after a problem, so
 * one run can report several. Where a feature leads to a further record with rules of its own, the
 * check includes that record's result. A spawner leads to whole configurations, whose checks come
 * back to features, so it alone has to watch for circles.
 */
#include "data/records/map/map_object_feature.h"

#include "data/framework/assets_manager.h"
#include "data/framework/record_check.h"
#include "data/framework/visit.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/map_object_config.h"
#include "data/records/map/radar_bucket.h"
#include "data/records/resources/resource_limit_per_level.h"

namespace Zal {

void DefaultSupplyDropFeature::Describe(Fields& fields) {
  fields("sdt", SupplyDropType);
  fields("ccd", CollectionCooldown);
  fields("rew", Reward);
  fields("trew", TeaseReward);
  fields("srr", ShortRangeModificationPercentage);
  fields("lrr", LongRangeModificationPercentage);
  fields("rcid", CapId);
  fields("rlpl", ResourceLimitsPerLevel);
}

void PvEChallengeFeature::Describe(Fields& fields) {
  fields("ap", Arena);
  fields("fo", FloatingObject);
  fields("ffo", FloatingFocusObject);
  fields("ccd", ChallengeCooldown);
  fields("pve", PvEChallengeData);
}

void DinoSpawnerFeature::Describe(Fields& fields) {
  fields("spd", Spawn);
  fields("plt", PlaceTypes);
  fields("ipo", IsDinoPosOffset);
  fields("hhl", HasHuntLimit);
  fields("hlc", HuntLimitCap);
}

void InteractionCapFeature::Describe(Fields& fields) { fields("c", Cap); }

void LocalizedNameFeature::Describe(Fields& fields) { fields("nlid", NameLocalizationId); }

void MapObjectSpawnerFeature::Describe(Fields& fields) {
  fields("mdsc", DefaultConfigs);
  fields("mvsc", VIPConfigs);
  fields("mlte", LinkTotEvent);
}

void BuildingHighlightFeature::Describe(Fields& fields) {
  fields("bm", BuildingMaterial);
  fields("brm", BuildingRoofMaterial);
  fields("bhs", BuildingHeightScale);
}

// Finds the guid by searching the feature table for this very object, so the cost grows with the
// table. It compares addresses, not values: a copy, or a feature that isn't in the table, gets an
// empty text.
std::string MapObjectFeatureBase::GetTemporaryGuid() const {
  for (const auto& [guid, feature] : GetTable<MapObjectFeatureBase>()) {
    if (feature.Get() == this) return guid;
  }
  return "";
}

Ptr<IResourceLimitPerLevel> DefaultSupplyDropFeature::GetResourceLimitsPerLevel() const {
  // May be none, which IsValid accepts: limits are optional.
  return ResourceLimitsPerLevel.GetNoWarning();
}

Ptr<IPveChallengeData> PvEChallengeFeature::GetPvEChallengeData() const {
  return PvEChallengeData.GetNoWarning();
}

// Goes with the default total weight of 0 in the header. DinoSpawnerFeature keeps both defaults.
std::vector<Ptr<IRadarTypeBucket>> IDinoSpawnerFeature::GetRadarTypeBuckets() const { return {}; }

// The spawn data is held directly and not through a link, so there is no lookup that could fail; a
// missing one is returned as none.
Ptr<ISpawnData> DinoSpawnerFeature::GetSpawn() const { return Spawn; }

// Defined here because the header only declares IMapObjectConfig. Turning the linked
// MapObjectConfig into its interface needs the full types from map_object_config.h.
Ptr<IMapObjectConfig> MapObjectSpawnerFeature::GetDefaultConfigs() const {
  return DefaultConfigs.GetNoWarning();
}

Ptr<IMapObjectConfig> MapObjectSpawnerFeature::GetVIPConfigs() const { return VIPConfigs.GetNoWarning(); }

// Checks

bool DefaultSupplyDropFeature::IsValid(const std::string& errorPrefix) const {
  // Both ends are allowed: -100 takes everything away and 100 doubles. NaN fails both comparisons
  // and is refused.
  const auto isPercentage = [](float value) { return value >= -100 && value <= 100; };
  RecordCheck checker(errorPrefix + " DefaultSupplyDropFeature: ");
  checker.Check(CollectionCooldown >= 0, "Collection Cooldown is less than 0.");
  checker.Check(isPercentage(ShortRangeModificationPercentage),
                "ShortRangeModificationPercentage is invalid.");
  checker.Check(isPercentage(LongRangeModificationPercentage), "LongRangeModificationPercentage is invalid.");
  const Ptr<IResourceLimitPerLevel> limits = GetResourceLimitsPerLevel();
  // Missing limits pass, but limits that are there must be valid themselves.
  checker.Include(!limits || limits->IsValid(errorPrefix));
  return checker.IsValid();
}

bool PvEChallengeFeature::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PvEChallengeFeature: ");
  // All three links have to lead to an asset; a guid alone isn't enough.
  checker.Check(Arena.GetNoWarning().has_value(), "assetLink is invalid.");
  checker.Check(FloatingObject.GetNoWarning().has_value(), "floatingObjectAssetLink is invalid.");
  checker.Check(FloatingFocusObject.GetNoWarning().has_value(), "floatingFocusObjectAssetLink is invalid.");
  checker.Check(ChallengeCooldown >= 0, "ChallengeCooldown is less than 0.");
  const Ptr<IPveChallengeData> challenge = GetPvEChallengeData();
  checker.Check(bool(challenge), "challengeData is null.");
  // The challenge is required, unlike the limits of a supply drop. Without one the && gives false
  // before anything is called on it.
  checker.Include(challenge && challenge->IsValid(errorPrefix));
  return checker.IsValid();
}

bool DinoSpawnerFeature::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " DinoSpawnerFeature: ");
  checker.Check(bool(Spawn), "Spawn is null.");
  checker.Include(Spawn && Spawn->IsValid(errorPrefix));
  checker.Check(!PlaceTypes.empty(), "placeTypes are not defined.");
  // Checked even when HasHuntLimit is false; 0 is allowed.
  checker.Check(HuntLimitCap >= 0, "HuntLimitCap is less than 0.");
  return checker.IsValid();
}

bool InteractionCapFeature::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " InteractionCapFeature: ");
  // The default of 0 fails, so the cap has to be set in each such record.
  checker.Check(Cap >= 1, "Cap is less than 1.");
  return checker.IsValid();
}

bool LocalizedNameFeature::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " LocalizedNameFeature: ");
  // Asks only that there is an id, not that a text exists for it.
  checker.Check(!NameLocalizationId.empty(), "NameLocalizationId is invalid.");
  return checker.IsValid();
}

bool MapObjectSpawnerFeature::IsValid(const std::string& errorPrefix) const {
  // The check goes on into the configurations, whose features may be such ones again.
  const Visit visit(*this);
  RecordCheck checker(errorPrefix + " MapObjectSpawnerFeature: ");
  checker.Check(!visit.IsRepeated(), "The configurations spawn each other without end.");
  // Has to return before the configurations are followed, or the calls would never end. If a
  // spawner's configuration lists the same spawner, the inner call reports the circle and returns
  // false, and the outer calls take that in through Include, so they fail as well.
  if (visit.IsRepeated()) return false;
  // Gives both configurations the same treatment: a missing one is reported with its own message
  // and fails, and one that exists is checked with all its features and types.
  const auto check = [&](const Ptr<IMapObjectConfig>& config, const char* problem) {
    checker.Check(bool(config), problem);
    checker.Include(config && config->IsValid(errorPrefix));
  };
  check(GetDefaultConfigs(), "DefaultConfigs is null.");
  check(GetVIPConfigs(), "VIPConfigs is null.");
  return checker.IsValid();
}

}  // namespace Zal
