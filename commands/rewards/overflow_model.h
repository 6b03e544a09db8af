// What a reward would bring, and how much the player can carry: whether that is too much, IsOverflow tells. Only some
// resources are looked at, as their records say.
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

// Of one resource.
struct ResourceOverflowModel : OverflowModel {
  ResourceOverflowModel(int64_t currentAmount, int64_t rewardAmount, int64_t limit, int32_t resourceTypeId)
      : OverflowModel(currentAmount, rewardAmount, limit), ResourceTypeId(resourceTypeId) {}
  int32_t ResourceTypeId;
};

// Of any reward but a SingleReward, with each such resource it can bring.
struct RewardOverflowModel : OverflowModel {
  using Models = std::vector<Ptr<OverflowModel>>;
  RewardOverflowModel(Ptr<Zal::RewardData> reward, Models subOverflowModels)
      : OverflowModel(0, 1, std::numeric_limits<int64_t>::max()),
        RewardData(std::move(reward)),
        SubOverflowModels(std::move(subOverflowModels)) {}
  Ptr<Zal::RewardData> RewardData;
  Models SubOverflowModels;
};

// None without such resources, and for a reward whose GetMaxResource answers nothing, such as a list. Both are for the
// present player.
Ptr<OverflowModel> MakeOverflowModel(const ResourceTypeData& resource, int64_t amount);
Ptr<OverflowModel> MakeOverflowModel(const Ptr<RewardData>& reward, int64_t amount);
// Whether any of it is too much.
bool IsOverflow(const Ptr<OverflowModel>& model);

}  // namespace Zal
