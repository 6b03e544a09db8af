// What a reward would bring beyond what the player can carry. Only some resources are looked at, as their records say.
#pragma once
#include <limits>
#include <vector>

#include "data/records/resources/reward_data.h"

namespace Zal {

struct OverflowModel : Engine::Object {
  OverflowModel(int64_t currentAmount, int64_t rewardAmount, int64_t limit)
      : CurrentAmount(currentAmount), RewardAmount(rewardAmount), Limit(limit) {}
  int64_t CurrentAmount, RewardAmount, Limit;
};

// Too much of one resource.
struct ResourceOverflowModel : OverflowModel {
  ResourceOverflowModel(int64_t currentAmount, int64_t rewardAmount, int64_t limit, int32_t resourceTypeId)
      : OverflowModel(currentAmount, rewardAmount, limit), ResourceTypeId(resourceTypeId) {}
  int32_t ResourceTypeId;
};

// A reward that holds too much of something, with what that is.
struct RewardOverflowModel : OverflowModel {
  using Models = std::vector<Ptr<OverflowModel>>;
  RewardOverflowModel(Ptr<Zal::RewardData> reward, Models subOverflowModels)
      : OverflowModel(0, 1, std::numeric_limits<int64_t>::max()),
        RewardData(std::move(reward)),
        SubOverflowModels(std::move(subOverflowModels)) {}
  Ptr<Zal::RewardData> RewardData;
  Models SubOverflowModels;
};

// None for a reward without such resources. Both are for the present player.
Ptr<OverflowModel> MakeOverflowModel(const ResourceTypeData& resource, int64_t amount);
Ptr<OverflowModel> MakeOverflowModel(const Ptr<RewardData>& reward, int64_t amount);
// Whether any of it is too much.
bool IsOverflow(const Ptr<OverflowModel>& model);

}  // namespace Zal
