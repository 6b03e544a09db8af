// Rewards that give one thing: a resource, a collectible, experience or an incubator.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

// Shows the icons of what it gives.
struct SingleReward : RewardData {
  // The one thing a new kind of reward has to supply: amounts and icons are all found through this
  // link. It is returned by reference, so it must be a member and not a temporary.
  virtual const Link& GetGiven() const = 0;

  // One unit, when what it gives is a resource.
  ResourceAmounts GetMaxResource() override;
  // No value if what it gives supplies no icons; the paths below are empty strings in that case.
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override;
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override;
  std::string GetRewardIconCdnPath() const override;
  std::string GetNoBackgroundIconCdnPath() const override;
  // The default for all single rewards. A type that needs another cell overrides it.
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::Currency; }
};

struct RewardCurrencyData : SingleReward {
  // The field bears the name of its type, so the type has to be written with Zal:: in front. The
  // same goes for the other fields here that are named like this.
  DataLink<Zal::CurrencyResourceData> CurrencyResourceData;

  const Link& GetGiven() const override { return CurrencyResourceData; }
  void Describe(Fields& fields) override;
};

struct RewardDnaData : SingleReward {
  DataLink<CreatureDNAResource> CreatureResource;

  const Link& GetGiven() const override { return CreatureResource; }
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::Dna; }
  // Null if the resource or its creature isn't held, so check before use.
  Ptr<CreatureStaticData> GetCreatureStaticData() const;
  // Only DNA of creatures that can be played.
  bool IsValid() const override;
  void Describe(Fields& fields) override;
};

struct RewardGenericDNAData : SingleReward {
  DataLink<Zal::GenericDNAResourceData> GenericDNAResourceData;

  const Link& GetGiven() const override { return GenericDNAResourceData; }
  void Describe(Fields& fields) override;
};

struct RewardAEPData : SingleReward {
  DataLink<AEPResourceData> AEPResource;

  // With no cell of its own, this is previewed like a currency.
  const Link& GetGiven() const override { return AEPResource; }
  void Describe(Fields& fields) override;
};

struct RewardAEPResetTokenData : SingleReward {
  DataLink<AEPResetTokenResourceData> AEPResetTokenResource;

  const Link& GetGiven() const override { return AEPResetTokenResource; }
  void Describe(Fields& fields) override;
};

struct RewardCaringData : SingleReward {
  DataLink<CaringResourceData> CaringResource;

  const Link& GetGiven() const override { return CaringResource; }
  void Describe(Fields& fields) override;
};

struct RewardPheromoneData : SingleReward {
  DataLink<PheromoneResourceData> PheromoneResource;

  const Link& GetGiven() const override { return PheromoneResource; }
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::Scent; }
  void Describe(Fields& fields) override;
};

struct RewardIOTTicketData : SingleReward {
  DataLink<Zal::IOTTicketResource> IOTTicketResource;

  const Link& GetGiven() const override { return IOTTicketResource; }
  void Describe(Fields& fields) override;
};

struct RewardCollectibleData : SingleReward {
  // Links to the general type, so the kind of collectible shows only once the record is looked up.
  DataLink<CollectibleTypeData> CollectibleData;

  const Link& GetGiven() const override { return CollectibleData; }
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::Collectible; }
  // Reads the same guid as a link to an emote, which finds a record only if the collectible is
  // one. An unset link gives false.
  bool IsEmote() const { return bool(DataLink<EmoteData>(CollectibleData).GetNoWarning()); }
  void Describe(Fields& fields) override;
};

struct RewardBattlePassXpData : SingleReward {
  DataLink<Zal::BattlePassXpData> BattlePassXpData;
  // Describe leaves it out, so it is false after reading unless code sets it on the object.
  bool OverrideGracePeriod = false;  // not part of the data

  const Link& GetGiven() const override { return BattlePassXpData; }
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::BattlePassXp; }
  void Describe(Fields& fields) override;
};

struct RewardBattleIncubatorData : SingleReward {
  // The incubator is a reward itself, which is why this type can pass on its level.
  DataLink<RewardIncubatorV2Data> IncubatorResource;
  int32_t IncubatingTime = 0;  // in seconds
  ImageLink IncubatorIcon;

  const Link& GetGiven() const override { return IncubatorResource; }
  // Replaces the currency cell that the base would give.
  RewardPreviewCell GetPreviewCell() const override { return RewardPreviewCell::None; }
  // The level of the incubator inside, or 0 if that isn't held.
  int32_t MaximumLevel() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
