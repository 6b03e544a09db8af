// The nodes of a trial isle's map: battles, bosses, hunts with the drone, and places that revive creatures.
#pragma once
#include "data/records/map/isle_objective.h"

namespace Zal {

// A reward of a node; only some are shown beside it on the map.
struct CampaignMissionRewardWrapper : Record {
  Ptr<Zal::RewardItem> RewardItem;
  bool ShowInWidget = false;

  void Describe(Fields& fields) override;
};

// What is said around a node.
struct NodeDialogs {
  using Dialogs = std::vector<DataLink<TutorialDialogData>>;

  Dialogs OnBecomeAvailable;
  Dialogs OnNodeTap;
  Dialogs OnEnterNode;
  Dialogs OnCompletionWin;
  Dialogs OnCompletionLoss;

 protected:
  void DescribeDialogs(Fields& fields, std::string_view tapKey);
};

struct IsleNodeData : Record, NodeDialogs {
  static constexpr std::string_view DATABASE_KEY = "DB_NODE_DATA";
  using Rewards = std::vector<Ptr<CampaignMissionRewardWrapper>>;

  std::string Id;  // within its isle
  std::string NodeTitleLoc = "IDS_PLACEHOLDER";
  std::vector<DataLink<IsleNodeData>> RequiredNodes;  // to complete before this one opens
  std::vector<DataLink<IsleNodeData>> Children;

  virtual bool IsValid() const = 0;
  // Of whoever passes it.
  virtual Rewards GetRewards() const { return {}; }
  // For analytics.
  virtual std::string GetTrackingNodeType() const = 0;

  void Describe(Fields& fields) override;

 protected:
  IsleNodeData() = default;
};

// A node on which the player fights.
struct FightIsleNodeData : IsleNodeData {
  DataLink<IsleBattleData> BattleData;
  Rewards RewardList;

  bool IsValid() const override;
  Rewards GetRewards() const override { return RewardList; }

 protected:
  FightIsleNodeData() = default;
};

struct BattleIsleNodeData : FightIsleNodeData {
  std::vector<Ptr<IOTSpecialObjectiveData>> BattleRequirements;

  std::string GetTrackingNodeType() const override { return "Battle"; }
  void Describe(Fields& fields) override;
};
using BattleIsleNodeDataWrapper = AuthoredObjectWrapper<BattleIsleNodeData>;

struct BossIsleNodeData : FightIsleNodeData {
  bool IsBossMilestone = false;
  ImageLink BossMilestoneImageBg;

  std::string GetTrackingNodeType() const override { return "Boss battle"; }
  void Describe(Fields& fields) override;
};
using BossIsleNodeDataWrapper = AuthoredObjectWrapper<BossIsleNodeData>;

// One of the steps in which a creature is hunted.
struct DroneNodeTierData : Record, NodeDialogs {
  static constexpr std::string_view DATABASE_KEY = "DB_DR_NO_TI";
  static constexpr size_t MAX_REQUIREMENTS = 2;

  std::string TitleLocId;
  std::string DescriptionLocId;
  std::vector<Ptr<IOTSpecialObjectiveData>> DroneRequirements;
  std::vector<Ptr<CampaignMissionRewardWrapper>> RewardList;

  // Two objectives must differ, and be of kinds that go together.
  bool IsValid(const std::string& nodeName) const;

  void Describe(Fields& fields) override;
};
using DroneNodeTierDataWrapper = AuthoredObjectWrapper<DroneNodeTierData>;

struct DroneIsleNodeData : IsleNodeData {
  DataLink<CreatureStaticData> CreatureData;
  std::vector<DataLink<DroneNodeTierData>> Tiers;  // the first alone is played

  // None without tiers.
  Ptr<DroneNodeTierData> GetFirstTier() const { return Tiers.empty() ? nullptr : Tiers.front().Get(); }

  bool IsValid() const override;
  Rewards GetRewards() const override {
    const auto tier = GetFirstTier();
    return tier ? tier->RewardList : Rewards();
  }
  std::string GetTrackingNodeType() const override { return "Drone"; }
  void Describe(Fields& fields) override;
};
using DroneIsleNodeDataWrapper = AuthoredObjectWrapper<DroneIsleNodeData>;

struct ReviveIsleNodeData : IsleNodeData {
  int32_t ReviveCount = 0;

  bool IsValid() const override { return ReviveCount > 0; }
  std::string GetTrackingNodeType() const override { return "Revive"; }
  void Describe(Fields& fields) override;
};
using ReviveIsleNodeDataWrapper = AuthoredObjectWrapper<ReviveIsleNodeData>;

}  // namespace Zal
