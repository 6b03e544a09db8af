// An objective is one task of an alliance mission: something that the members do a number of times. The
// server counts; these records word the task, and lead to where it is done.
#pragma once
#include <algorithm>

#include "data/records/record.h"

namespace Zal {

// For servers that count by kinds. Ours goes by the objectives' classes.
enum class ObjectiveMissionType {
  Invalid = -1,
  None,
  PlayCampaign,
  UseCaringResource,
  CollectCoins,
  CollectDarts,
  CollectDna,
  CollectSupplyDrops,
  DirectHits,
  PlayBattles,
  OpenIncubator,
  SpendDna,
  FireDarts,
  Random,
  Donate,
  SanctuaryCreatureCare
};

struct ObjectiveItem : Record {
  using MissionType = ObjectiveMissionType;

  // Localisation keys
  std::string Title = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";
  std::string ContributionLoc = "IDS_PLACEHOLDER";  // what an ally has done
  std::string OwnContributionLoc = "IDS_PLACEHOLDER";

  // Never below 0, whatever the data says.
  int32_t GetObjectiveAmount() const { return std::max(AuthoredAmount(), 0); }
  // Whether a button leads to where the objective is done.
  virtual bool UsesGoToButton() const { return false; }
  virtual void OnObjectiveGoToPressed() const {}
  virtual MissionType MissionTypeValue() const = 0;

  void Describe(Fields& fields) override;

 protected:
  ObjectiveItem() = default;
  virtual int32_t AuthoredAmount() const = 0;
  // The objective's keys, made of the name that they share.
  void SetLocalizationKeys(const std::string& name, const std::string& contributionName);
  void SetLocalizationKeys(const std::string& name) { SetLocalizationKeys(name, name); }
};

// Resources

struct ObjectiveResource : ObjectiveItem {
  DataLink<ResourceTypeData> ResourceData;
  int32_t ResourceAmount = 0;

  Ptr<ResourceTypeData> GetResourceTypeData() const { return ResourceData.GetNoWarning(); }
  int32_t AuthoredAmount() const override { return ResourceAmount; }

  void Describe(Fields& fields) override;
};

struct ObjectiveCollectResourceData : ObjectiveResource {
  MissionType MissionTypeValue() const override;
};
using ObjectiveCollectResourceDataWrapper = AuthoredObjectWrapper<ObjectiveCollectResourceData>;

struct ObjectiveSpendResourceData : ObjectiveResource {
  MissionType MissionTypeValue() const override;
};
using ObjectiveSpendResourceDataWrapper = AuthoredObjectWrapper<ObjectiveSpendResourceData>;

// DNA and creatures

struct ObjectiveCollectDnaData : ObjectiveItem {
  int32_t DnaAmount = 0;

  ObjectiveCollectDnaData() { SetLocalizationKeys("COLLECTDNA"); }
  int32_t AuthoredAmount() const override { return DnaAmount; }
  MissionType MissionTypeValue() const override { return MissionType::CollectDna; }

  void Describe(Fields& fields) override;
};
using ObjectiveCollectDnaDataWrapper = AuthoredObjectWrapper<ObjectiveCollectDnaData>;

struct ObjectiveCollectDnaRarityData : ObjectiveCollectDnaData {
  DataLink<RarityStaticData> Rarity;

  void Describe(Fields& fields) override;
};
using ObjectiveCollectDnaRarityDataWrapper = AuthoredObjectWrapper<ObjectiveCollectDnaRarityData>;

struct ObjectiveCreateOrEvolveData : ObjectiveItem {
  int32_t NbOfCreature = 0;

  int32_t AuthoredAmount() const override { return NbOfCreature; }
  MissionType MissionTypeValue() const override { return MissionType::SpendDna; }

  void Describe(Fields& fields) override;
};
using ObjectiveCreateOrEvolveDataWrapper = AuthoredObjectWrapper<ObjectiveCreateOrEvolveData>;

struct ObjectiveFuseDnaData : ObjectiveItem {
  int32_t FusedDnaAmount = 0;

  int32_t AuthoredAmount() const override { return FusedDnaAmount; }
  MissionType MissionTypeValue() const override { return MissionType::SpendDna; }

  void Describe(Fields& fields) override;
};
using ObjectiveFuseDnaDataWrapper = AuthoredObjectWrapper<ObjectiveFuseDnaData>;

struct ObjectiveDonateData : ObjectiveItem {
  int32_t DnaDonate = 0;

  ObjectiveDonateData() { SetLocalizationKeys("DONATEDNA", "DONATE"); }
  int32_t AuthoredAmount() const override { return DnaDonate; }
  MissionType MissionTypeValue() const override { return MissionType::Donate; }

  void Describe(Fields& fields) override;
};
using ObjectiveDonateDataWrapper = AuthoredObjectWrapper<ObjectiveDonateData>;

struct ObjectiveSanctuaryCreatureCareData : ObjectiveItem {
  int32_t ItemAmount = 0;

  ObjectiveSanctuaryCreatureCareData() { SetLocalizationKeys("CARE_INTERACT"); }
  int32_t AuthoredAmount() const override { return ItemAmount; }
  MissionType MissionTypeValue() const override { return MissionType::SanctuaryCreatureCare; }

  void Describe(Fields& fields) override;
};
using ObjectiveSanctuaryCreatureCareDataWrapper = AuthoredObjectWrapper<ObjectiveSanctuaryCreatureCareData>;

// The map

struct ObjectiveCollectSupplyDropData : ObjectiveItem {
  int32_t SupplyDropAmount = 0;

  ObjectiveCollectSupplyDropData() { SetLocalizationKeys("OPENSD"); }
  int32_t AuthoredAmount() const override { return SupplyDropAmount; }
  MissionType MissionTypeValue() const override { return MissionType::CollectSupplyDrops; }

  void Describe(Fields& fields) override;
};
using ObjectiveCollectSupplyDropDataWrapper = AuthoredObjectWrapper<ObjectiveCollectSupplyDropData>;

struct ObjectiveDroneBullseyeData : ObjectiveItem {
  int32_t NbOfBullseye = 0;

  ObjectiveDroneBullseyeData() { SetLocalizationKeys("DIRECTHITS"); }
  int32_t AuthoredAmount() const override { return NbOfBullseye; }
  MissionType MissionTypeValue() const override { return MissionType::DirectHits; }

  void Describe(Fields& fields) override;
};
using ObjectiveDroneBullseyeDataWrapper = AuthoredObjectWrapper<ObjectiveDroneBullseyeData>;

// Incubators

struct ObjectiveOpenIncubatorData : ObjectiveItem {
  int32_t NbOfIncubator = 0;

  ObjectiveOpenIncubatorData() { SetLocalizationKeys("OPENINCUBATORS"); }
  int32_t AuthoredAmount() const override { return NbOfIncubator; }
  MissionType MissionTypeValue() const override { return MissionType::OpenIncubator; }

  void Describe(Fields& fields) override;
};
using ObjectiveOpenIncubatorDataWrapper = AuthoredObjectWrapper<ObjectiveOpenIncubatorData>;

struct ObjectiveOpenDailyBattleIncubatorData : ObjectiveOpenIncubatorData {
  ObjectiveOpenDailyBattleIncubatorData() { SetLocalizationKeys("DAILYBATTLEINC"); }
};
using ObjectiveOpenDailyBattleIncubatorDataWrapper =
    AuthoredObjectWrapper<ObjectiveOpenDailyBattleIncubatorData>;

// Battles

struct ObjectivePlayBattleData : ObjectiveItem {
  int32_t NbOfBattle = 0;

  ObjectivePlayBattleData() { SetLocalizationKeys("PLAYBATTLE"); }
  int32_t AuthoredAmount() const override { return NbOfBattle; }
  MissionType MissionTypeValue() const override { return MissionType::PlayBattles; }

  void Describe(Fields& fields) override;
};
using ObjectivePlayBattleDataWrapper = AuthoredObjectWrapper<ObjectivePlayBattleData>;

struct ObjectivePlayBattleWithTakedownData : ObjectivePlayBattleData {
  int32_t NbOfTakedown = 0;

  void Describe(Fields& fields) override;
};
using ObjectivePlayBattleWithTakedownDataWrapper = AuthoredObjectWrapper<ObjectivePlayBattleWithTakedownData>;

struct ObjectivePlayCampaignBattle : ObjectivePlayBattleData {
  MissionType MissionTypeValue() const override { return MissionType::PlayCampaign; }
  bool UsesGoToButton() const override { return true; }
  // Leads to the campaign, after asking the player unless they don't want to be asked.
  void OnObjectiveGoToPressed() const override;
};
using ObjectivePlayCampaignBattleDataWrapper = AuthoredObjectWrapper<ObjectivePlayCampaignBattle>;

struct ObjectivePlayFriendlyChallengeData : ObjectivePlayBattleData {};
using ObjectivePlayFriendlyChallengeDataWrapper = AuthoredObjectWrapper<ObjectivePlayFriendlyChallengeData>;

struct ObjectiveTakedownData : ObjectiveItem {
  int32_t NbOfTakedown = 0;

  ObjectiveTakedownData() { SetLocalizationKeys("TAKEDOWNS"); }
  int32_t AuthoredAmount() const override { return NbOfTakedown; }
  MissionType MissionTypeValue() const override { return MissionType::PlayBattles; }

  void Describe(Fields& fields) override;
};
using ObjectiveTakedownDataWrapper = AuthoredObjectWrapper<ObjectiveTakedownData>;

}  // namespace Zal
