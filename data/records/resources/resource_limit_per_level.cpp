#include "data/records/resources/resource_limit_per_level.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"

namespace Zal {

void ResourceTypeCap::Describe(Fields& fields) {
  fields("res", ResourceType);
  fields("max", MaxAmount);
}

void PerLevelList::Describe(Fields& fields) {
  fields("lvl", Level);
  fields("rtc", ResourceList);
}

void ResourceLimitPerLevel::Describe(Fields& fields) { fields("lst", List); }

namespace {

// Asks all of them, so that each reports its problems.
template <class Items>
bool AreAllValid(const Items& items, const std::string& errorPrefix) {
  bool areValid = true;
  for (const auto& item : items) areValid = item && item->IsValid(errorPrefix) && areValid;
  return areValid;
}

}  // namespace

bool ResourceTypeCap::IsValid(const std::string& errorPrefix) const {
  if (ResourceType.IsEmpty())
    LogWrapper::LogError(errorPrefix + " ResourceTypeCap: The resource type is null.");
  if (MaxAmount < 0) LogWrapper::LogError(errorPrefix + " ResourceTypeCap: The max amount is less than 0.");
  return !ResourceType.IsEmpty() && MaxAmount >= 0;
}

bool IPerLevelList::IsValid(const std::string& errorPrefix) const {
  if (GetLevel() < 0) LogWrapper::LogError(errorPrefix + " PerLevelList: Level is invalid.");
  const auto caps = GetResourceList();
  if (caps.empty()) LogWrapper::LogError(errorPrefix + " PerLevelList: ResourceList is empty.");
  return AreAllValid(caps, errorPrefix) && !caps.empty() && GetLevel() >= 0;
}

int64_t IPerLevelList::GetMaxResource(int32_t resourceType) const {
  for (const Ptr<IResourceTypeCap>& cap : GetResourceList()) {
    const Ptr<ResourceTypeData> resource = cap ? cap->GetResourceType() : nullptr;
    if (resource && resource->TypeId == resourceType) return cap->GetMaxAmount();
  }
  return 0;
}

bool IResourceLimitPerLevel::IsValid(const std::string& errorPrefix) const {
  return AreAllValid(GetPlayerLevelList(), errorPrefix);
}

Ptr<IPerLevelList> IResourceLimitPerLevel::GetListForLevel(int64_t level) const {
  for (const Ptr<IPerLevelList>& list : GetPlayerLevelList()) {
    if (list && list->GetLevel() == level) return list;
  }
  return nullptr;
}

Ptr<IPerLevelList> IResourceLimitPerLevel::GetListForCurrentLevel() const {
  if (const Ptr<IPerLevelList> exact = GetListForLevel(RunningGame::Current().PlayerLevel())) return exact;
  Ptr<IPerLevelList> highest;
  for (const Ptr<IPerLevelList>& list : GetPlayerLevelList()) {
    if (list && (!highest || list->GetLevel() > highest->GetLevel())) highest = list;
  }
  return highest;
}

int64_t IResourceLimitPerLevel::GetLimit(int32_t resourceType) const {
  const Ptr<IPerLevelList> list = GetListForCurrentLevel();
  return list ? list->GetMaxResource(resourceType) : -1;
}

}  // namespace Zal
