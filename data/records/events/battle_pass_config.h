// The settings that all seasons of the battle pass share, and how its experience is shown as a reward.
#pragma once
#include "data/records/record.h"
#include "data/records/resources/icon_source.h"

namespace Zal {

struct BattlePassConfig : Record {
  int32_t XpPerStep = 1;
  int32_t EndPeriod = -1;  // not in use: each season has its own
  Ptr<ResourceCost> CostPerStep;
  DataLink<BattlePassBonusExperiencePerkData> BonusXpPerk;
  int32_t GrandPremiumExperienceBonus = 100;  // comes with that pass
  ImageLink BattlePassRewardCard;

  // In hours
  int32_t EndPopupCooldown = 48;
  int32_t EndingSoonTimerBeforeGracePeriod = 72;  // from the first reminder to the end period
  int64_t PremiumPassCTACooldown = 168;           // from one invitation to buy the premium pass to the next

  // What a reward of so many points is for the player: members get more.
  static int64_t PointsWithPerk(int64_t points);

  void Describe(Fields& fields) override;
};
using BattlePassConfigWrapper = AuthoredObjectWrapper<BattlePassConfig>;

struct BattlePassXpData : Record, IIconAssetIdPath {
  ImageLink Icon;
  std::string LocalizedName;  // a localisation key

  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Icon.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override { return Icon.GetNoWarning(); }

  void Describe(Fields& fields) override;
};
using BattlePassXpDataWrapper = AuthoredObjectWrapper<BattlePassXpData>;

}  // namespace Zal
