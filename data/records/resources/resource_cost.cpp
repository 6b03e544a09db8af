#include "data/records/resources/resource_cost.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Zal {

void ResourceCost::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

int64_t IResourceCost::GetMissingAmount(int32_t level) const {
  const Ptr<ResourceTypeData> resource = GetResourceTypeData();
  return GetValue(level) - (resource ? RunningGame::Current().ResourceAmount(resource->TypeId) : 0);
}

std::string IResourceCost::GetCostString(int32_t level) const {
  const int32_t value = GetValue(level);
  if (value < 1) return Localize("IDS_COLLECT");
  const Ptr<ResourceTypeData> resource = GetResourceTypeData();
  return SpriteConstant::GetSpriteString(resource ? resource->GetFontSpriteIndex() : 0, TextOfNumber(value));
}

int32_t ResourceCost::GetValue(int32_t level) const { return Amount ? Amount->GetValue(level) : 0; }

bool ResourceCost::IsValid(const std::string& errorPrefix) const {
  const bool hasResource = bool(ResourceData.GetNoWarning());
  if (!hasResource) LogWrapper::LogError(errorPrefix + " ResourceCost: ResourceData is null.");
  return hasResource;
}

namespace {

int32_t TypeOfCost(const Ptr<ResourceCost>& cost) {
  const Ptr<ResourceTypeData> resource = cost->GetResourceTypeData();
  return resource ? resource->TypeId : -1;
}

bool IsAmong(const Ptr<ResourceCost>& cost, const std::vector<int32_t>& typeIds) {
  return Engine::Contains(typeIds, TypeOfCost(cost));
}

}  // namespace

std::vector<Ptr<ResourceCost>> ResourceCost::MergeResourceCosts(const std::vector<Ptr<ResourceCost>>& costs) {
  std::vector<Ptr<ResourceCost>> merged;
  for (const Ptr<ResourceCost>& cost : costs) {
    const auto same = std::ranges::find(merged, TypeOfCost(cost), TypeOfCost);
    if (same == merged.end()) {
      merged.push_back(New<ResourceCost>(*cost));
    } else if (cost->Amount) {
      Ptr<Quantity>& amount = (*same)->Amount;
      amount = amount ? amount->Add(*cost->Amount) : cost->Amount;
    }
  }
  return merged;
}

std::vector<Ptr<ResourceCost>> ResourceCost::IncludeResourceCostType(std::vector<Ptr<ResourceCost>> costs,
                                                                     const std::vector<int32_t>& typeIds) {
  std::erase_if(costs, [&](const Ptr<ResourceCost>& cost) { return !IsAmong(cost, typeIds); });
  return costs;
}

std::vector<Ptr<ResourceCost>> ResourceCost::ExcludeResourceCostType(std::vector<Ptr<ResourceCost>> costs,
                                                                     const std::vector<int32_t>& typeIds) {
  std::erase_if(costs, [&](const Ptr<ResourceCost>& cost) { return IsAmong(cost, typeIds); });
  return costs;
}

}  // namespace Zal
