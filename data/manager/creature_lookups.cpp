// Where the data manager finds resources, species and what belongs to them, by other things than their GUIDs.
#include <algorithm>

#include "base/values/text.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/gps_less_data.h"
#include "data/records/settings/inventory_slots.h"
#include "data/records/store/store_config.h"
#include "data/records/store/store_item_object.h"
#include "engine/core/contains.h"

namespace Zal {
namespace {

// The first record that passes the test, or none.
template <class Records, class Test>
auto FindFirst(const Records& records, Test test) -> typename Records::value_type {
  const auto place = std::ranges::find_if(records, test);
  return place == records.end() ? nullptr : *place;
}

template <class Record>
Ptr<Record> FindByDevName(const std::vector<Ptr<Record>>& records, const std::string& devName) {
  return FindFirst(records,
                   [&](const auto& record) { return Orvex::EqualsIgnoringCase(record->DevName, devName); });
}

}  // namespace

// --- Resources

Ptr<Record> DataManager::FindResource(int32_t typeId, const AuthoredType& kind) {
  for (const auto& [_, resource] : Data.ResourceTypeData.Dictionary()) {
    if (resource->TypeId == typeId && AddressAs(kind, resource)) return resource;
  }
  return nullptr;
}

std::string DataManager::GetResourceGuidFromResourceId(int32_t typeId) {
  const Ptr<ResourceTypeData> resource = GetResource<ResourceTypeData>(typeId);
  return resource ? GetGuid(*resource) : "";
}

Ptr<ResourceTypeData> DataManager::GetResourceDataWithDevName(const std::string& devName) {
  return FindByDevName(GetResources<ResourceTypeData>(), devName);
}

Ptr<PheromoneResourceData> DataManager::GetPheromoneResourceByDevName(const std::string& devName) {
  return FindByDevName(GetResources<PheromoneResourceData>(), devName);
}

int32_t DataManager::GetPheromoneResourceType(const std::string& pheromoneGuid) {
  const auto resource = FindFirst(GetResources<PheromoneResourceData>(), [&](const auto& candidate) {
    return candidate->PheromoneData.Guid == pheromoneGuid;
  });
  return resource ? resource->TypeId : 0;
}

Ptr<InventoryItem> DataManager::GetInventoryItemFromPheromoneGuid(const std::string& pheromoneGuid) {
  return FindFirst(Data.InventoryItems.Records(), [&](const Ptr<InventoryItem>& item) {
    const auto pheromone = item->ItemData.GetNoWarning().As<PheromoneResourceData>();
    return pheromone && pheromone->PheromoneData.Guid == pheromoneGuid;
  });
}

Ptr<GenericDNAResourceData> DataManager::GetGenericDnaResourceForRarity(const RarityStaticData& rarity) {
  return FindFirst(GetResources<GenericDNAResourceData>(), [&](const auto& resource) {
    return resource->Rarity()->OrderingPriority == rarity.OrderingPriority;
  });
}

// --- Creatures

Ptr<CreatureStaticData> DataManager::GetCreatureData(const std::string& guid) {
  const Ptr<CreatureStaticData> species = Data.CreatureStaticData.Find(guid);
  return species ? species : CastRecord<CreatureStaticData>(DefaultRecord(AUTHORED_TYPE<CreatureStaticData>));
}

Ptr<CreatureStaticData> DataManager::GetCreatureDataByDevName(const std::string& devName) {
  return FindByDevName(Data.CreatureStaticData.Records(), devName);
}

Ptr<CreatureStaticData> DataManager::GetCreatureFromResource(int64_t dnaTypeId) {
  return FindFirst(Data.CreatureStaticData.Records(), [&](const Ptr<CreatureStaticData>& species) {
    const Ptr<CreatureDNAResource> dna = species->DnaResourceData.GetNoWarning();
    return dna && dna->TypeId == static_cast<int32_t>(dnaTypeId);
  });
}

Ptr<CreatureStaticData> DataManager::GetCreatureFromSkin(const CreatureSkinData& skin) {
  return FindFirst(Data.CreatureStaticData.Records(), [&](const Ptr<CreatureStaticData>& species) {
    return std::ranges::any_of(species->SkinList,
                               [&](const auto& link) { return link.Get().Get() == &skin; });
  });
}

std::vector<Ptr<Recipe>> DataManager::GetRecipeFor(const CreatureStaticData& result) {
  std::vector<Ptr<Recipe>> recipes = Data.Recipe.Records();
  std::erase_if(recipes, [&](const auto& recipe) { return recipe->Result.GetNoWarning().Get() != &result; });
  return recipes;
}

std::vector<Ptr<Recipe>> DataManager::GetRecipeFrom(const CreatureStaticData& ingredient) {
  std::vector<Ptr<Recipe>> recipes = Data.Recipe.Records();
  std::erase_if(recipes, [&](const auto& recipe) {
    return recipe->Ingredient1.GetNoWarning().Get() != &ingredient &&
           recipe->Ingredient2.GetNoWarning().Get() != &ingredient;
  });
  return recipes;
}

std::vector<Ptr<RarityStaticData>> DataManager::GetAllRarityDataOrdered() {
  std::vector<Ptr<RarityStaticData>> rarities = Data.RarityStaticData.Records();
  std::ranges::stable_sort(
      rarities, {}, [](const Ptr<RarityStaticData>& rarity) { return rarity->MilestoneFlooringOrder; });
  return rarities;
}

// --- The store and fixed places

std::string DataManager::GetStoreItemGUID(const std::string& storeItemId) {
  return StoreItemData::FindGuid(storeItemId);
}

Ptr<StoreItemObject> DataManager::GetStoreItemObjectForId(const std::string& storeItemId) {
  return StoreItemObject::Find(GetStoreItemGUID(storeItemId));
}

Ptr<StoreItemsPurchaseLimit> DataManager::GetStoreItemsPurchaseLimitFromStoreItemGuid(
    const std::string& storeItemGuid) {
  return FindFirst(Data.StoreItemsPurchaseLimit.Records(), [&](const auto& limit) {
    return Engine::Contains(limit->StoreItems, storeItemGuid, &Link::Guid);
  });
}

Orvex::Dictionary<std::string, Ptr<GpsLessLocationData>> DataManager::GetAllValidGpsLessLocations() {
  Orvex::Dictionary<std::string, Ptr<GpsLessLocationData>> valid;
  for (const auto& [guid, location] : Data.GpsLessLocationDataDB.Dictionary()) {
    if (location->IsValid()) valid.Add(guid, location);
  }
  return valid;
}

}  // namespace Zal
