/*
 * Decides which places get a map object, and checks the configurations that say so. The decision
 * and the checks use only the interfaces, so they work for whatever implements them. For a place,
 * the type entries are asked in order, and the first that accepts it sets its weight against a
 * number drawn from a seed. The checks go down from a configuration into its features and types,
 * and carry on after a problem so that one run can report several.
 */
#include "data/records/map/map_object_config.h"

#include <algorithm>
#include <set>
#include <typeindex>

#include "base/values/seeded_random.h"
#include "base/values/text.h"
#include "core/params/crc.h"
#include "data/framework/record_check.h"
#include "engine/core/contains.h"

namespace Zal {

void TypeConfig::Describe(Fields& fields) {
  fields("ils", IsAllTypeSupported);
  fields("t", PlaceTypes);
  fields("tw", Weight);
}

void MapObjectConfig::Describe(Fields& fields) {
  fields("op", Prefab);
  fields("fl", FeatureList);
  fields("moo", MapObjectOverride);
  fields("p", Priority);
  fields("lm", LimitPerCell);
  fields("tc", Types);
}

void MapObjectConfigManager::Describe(Fields& fields) {
  fields("dc", DefaultConfigs);
  fields("vc", VipConfigs);
}

std::vector<Ptr<IMapObjectFeature>> MapObjectConfig::GetFeatureList() const {
  std::vector<Ptr<IMapObjectFeature>> features;
  // Nothing is left out here: IsValid has to see a missing feature to report it.
  for (const auto& feature : FeatureList) features.push_back(feature.Get());
  return features;
}

bool ITypeConfig::Accepts(const MapPlace& place) const {
  // One common type is enough: "park,zoo" accepts a place whose types are "zoo" and "shop".
  return GetAllTypesSupported() ||
         std::ranges::any_of(Orvex::Split(GetPlaceTypes(), ','),
                             [&](const std::string& type) { return Engine::Contains(place.Types, type); });
}

bool IMapObjectConfig::IsConfigValidForLocation(const MapPlace& place,
                                                std::string_view eventTrackingId) const {
  for (const Ptr<ITypeConfig>& type : GetConfigTypes()) {
    if (!type || !type->Accepts(place)) continue;
    // The same event and place give the same seed, and so the same answer each time. The sum is
    // unsigned because it may overflow, which then wraps around; the cast keeps the low 32 bits of
    // the id.
    const uint32_t seed = Crc::ToUInt(eventTrackingId) + static_cast<uint32_t>(place.PointId);
    Orvex::SeededRandom random(static_cast<int32_t>(seed));
    // Draws start at 1, so weight 0 never passes, and weight 30 passes for a draw of 30 but not of
    // 31. The loop ends here even when the draw fails.
    return type->GetWeight() >= random.Next(1, ITypeConfig::MAX_WEIGHT + 1);
  }
  return false;
}

std::string IMapObjectConfig::GetConfigTypesAsString() const {
  std::vector<std::string> types;
  for (const Ptr<ITypeConfig>& type : GetConfigTypes()) {
    // Empty entries are skipped so that the joined text has no stray commas.
    if (type && !type->GetPlaceTypes().empty()) types.push_back(type->GetPlaceTypes());
  }
  return Orvex::Join(types, ",");
}

std::string IMapObjectConfig::GetStringRepresentation() const {
  // Says "null" whenever the prefab has no asset id, even if its link holds a guid.
  return "Guid: " + (GetMapObjectPrefabAssetId() ? GetMapObjectPrefabGuid() : "null") +
         " Priority: " + std::to_string(GetPriority()) + " Types: " + GetConfigTypesAsString();
}

// Checks

bool TypeConfig::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " TypeConfig: ");
  checker.Check(Weight >= 0 && Weight <= MAX_WEIGHT, "Type weight is invalid.");
  return checker.IsValid();
}

bool IMapObjectConfig::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " MapObjectConfig: ");
  const auto features = GetFeatureList();
  checker.Check(!features.empty(), "Feature list is empty");
  std::set<std::type_index> kinds;
  for (const Ptr<IMapObjectFeature>& feature : features) {
    checker.Check(bool(feature), "One of the features is undefined.");
    // The lines below look into the object, so a missing one has to be left before them.
    if (!feature) continue;
    // typeid gives the class of the object itself, not the interface, so two InteractionCapFeature
    // entries clash while entries of different classes don't.
    checker.Check(kinds.insert(typeid(*feature)).second,
                  "The same feature type exists more than once inside the same event");
    checker.Include(feature->IsValid(errorPrefix));
  }
  const auto types = GetConfigTypes();
  checker.Check(!types.empty(), "Types list is empty");
  for (const Ptr<ITypeConfig>& type : types) {
    checker.Check(bool(type), "One of the types is undefined.");
    // A missing type counts as failed here too; the && keeps IsValid from being called on it.
    checker.Include(type && type->IsValid(errorPrefix));
  }
  return checker.IsValid();
}

}  // namespace Zal
