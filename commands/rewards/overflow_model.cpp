#include "commands/rewards/overflow_model.h"

#include <algorithm>
#include <map>

#include "data/framework/running_game.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

Ptr<OverflowModel> MakeOverflowModel(const ResourceTypeData& resource, int64_t amount) {
  if (!resource.CheckOverflowForLoginCalendar) return nullptr;
  return New<ResourceOverflowModel>(RunningGame::Current().ResourceAmount(resource.TypeId), amount,
                                    resource.GetGameplayMax(), resource.TypeId);
}

// Each resource once, however often it comes up.
Ptr<OverflowModel> MakeOverflowModel(const Ptr<RewardData>& reward, int64_t amount) {
  if (!reward) return nullptr;
  std::map<int32_t, std::pair<Ptr<ResourceTypeData>, int64_t>> all;
  for (const auto& [resource, most] : reward->GetMaxResource()) {
    if (!resource) continue;
    auto& [known, sum] = all[resource->TypeId];
    known = resource;
    sum += most * amount;
  }
  RewardOverflowModel::Models models;
  for (const auto& [_, found] : all) {
    if (const auto model = MakeOverflowModel(*found.first, found.second)) models.push_back(model);
  }
  if (models.empty()) return nullptr;
  return reward.As<SingleReward>() ? models.front() : New<RewardOverflowModel>(reward, std::move(models));
}

bool IsOverflow(const Ptr<OverflowModel>& model) {
  if (!model) return false;
  if (const auto reward = model.As<RewardOverflowModel>())
    return std::ranges::any_of(reward->SubOverflowModels, &IsOverflow);
  return model->CurrentAmount + model->RewardAmount > model->Limit;
}

}  // namespace Zal
