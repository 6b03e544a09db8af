// Rewards made of other rewards. The server draws and grants; these records tell what may come.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

// Gives all its entries.
struct RewardList : CompositeReward {
  std::vector<RewardItem> List;

  static bool IsNullOrEmpty(const Ptr<RewardList>& list) { return !list || list->List.empty(); }

  Ptr<RewardData> GetFirstReward() const override;
  RewardsByGuid GetRewardsDict() override;
  // The single things, with the amounts of nested lists multiplied.
  std::vector<RewardItemValue> GetRewardPreview() override;
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::RewardList; }
  // Reports the first entry that isn't valid.
  bool IsValid() const override;
  int32_t MaximumLevel() const override;

  void Describe(Fields& fields) override;
};
using RewardListWrapper = AuthoredObjectWrapper<RewardList>;

struct WeightItem : Record {
  int32_t Weight = 1;
  DataLink<RewardData> Reward;

  void Describe(Fields& fields) override;
};

// The possible results of a draw.
struct RewardListWeight : CompositeReward {
  std::vector<WeightItem> WeightList;

  Ptr<RewardData> GetFirstReward() const override;
  RewardsByGuid GetRewardsDict() override;
  std::vector<RewardItemValue> GetRewardPreview() override;
  int32_t MaximumLevel() const override;

  void Describe(Fields& fields) override;
};
using RewardListWeightWrapper = AuthoredObjectWrapper<RewardListWeight>;

// Rewards by how a battle ended.
struct RewardListBattle : CompositeReward {
  struct BattleItem {
    int32_t OpponentDefeatedRequirement = 0;  // how many creatures must be defeated, from 0 to 3
    int32_t PlayerDefeatedRequirement = 0;
    Ptr<Zal::Quantity> Quantity;
    DataLink<RewardData> Reward;

    void Describe(Fields& fields);
  };

  std::vector<BattleItem> BattleList;

  Ptr<RewardData> GetFirstReward() const override;

  void Describe(Fields& fields) override;
};
using RewardListBattleWrapper = AuthoredObjectWrapper<RewardListBattle>;

// What a supply drop gives: darts, and what is drawn beside them.
struct RewardSupplyDrop : CompositeReward {
  Ptr<RewardItem> Dart;
  DataLink<RewardListWeight> RareDrop;

  RewardSupplyDrop();

  Ptr<RewardData> GetFirstReward() const override;
  RewardsByGuid GetRewardsDict() override;
  std::vector<RewardItemValue> GetRewardPreview() override;

  void Describe(Fields& fields) override;
};
using RewardSupplyDropWrapper = AuthoredObjectWrapper<RewardSupplyDrop>;

}  // namespace Zal
