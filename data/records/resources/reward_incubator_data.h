// The first kind of incubator. Only weekly challenges link to it.
#pragma once
#include "data/records/resources/incubator_items.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

struct ProbabilityItem : Record {
  int32_t MinAmount = 0;
  int32_t MaxAmount = 0;
  int32_t AmountStep = 0;
  float Probability = 0;
  DataLink<RewardData> Reward;

  void Describe(Fields& fields) override;
};

// Overrides neither GetMaxResource nor GetRewardsDict, so both answer nothing, and its preview is
// the default one: the incubator itself, once.
struct RewardIncubatorData : RewardData {
  int32_t CardQuantity = 0;
  std::vector<ProbabilityItem> Currency;
  std::vector<GeneratorItem> Generator;
  Ptr<GeneratorItemBase> BaseGenerator;
  ImageLink Image;
  TemplateLink Model;

  // Both icon questions get the same picture, so a screen shows no difference between them. The
  // lookup is the one that doesn't warn.
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Image.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override { return Image.GetNoWarning(); }

  void Describe(Fields& fields) override;
};
using RewardIncubatorDataWrapper = AuthoredObjectWrapper<RewardIncubatorData>;

}  // namespace Zal
