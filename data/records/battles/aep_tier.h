// Boosts: points that the player invests in a creature's attack, health or speed. The points of an attribute
// reach levels of its tier table, which says what each level costs and brings.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Where a number of points stands in a tier table.
struct TierLevelInformation {
  static constexpr int32_t MAX = -1;  // in place of points and bonuses beyond the highest level

  int32_t Level = 0;
  int64_t PointsCurrentLevel = 0;   // 0 when the level is just paid; below 0 by what it still lacks
  int64_t PreviousPointsLevel = 0;  // the cost of this level
  int64_t PointsForNextLevel = 0;
  float Bonus = 0;
  float PreviousBonus = 0;
  float NextLevelBonus = 0;
  int64_t RefundAtCurrentLevel = 0;

  bool operator==(const TierLevelInformation&) const = default;
};

struct AepTier : Record {
  DataLink<AEPResourceData> AepRessource;

  // None for a table that has no level to reach.
  std::optional<TierLevelInformation> GetTierLevelInformation(int64_t forPoints) const;
  int64_t ComputeMaxPoints() const;
  int32_t GetMaxLevel() const { return static_cast<int32_t>(GetSteps().size()) - 1; }
  // This and ComputeMaxPoints count the amount of level 0, too.
  int64_t ComputeTotalCostToCurrentLevel(int32_t currentLevel) const;
  // The points with which a creature stands on a level, or on the highest one below it.
  int64_t GetPointsForLevel(int32_t level) const;

  void Describe(Fields& fields) override;

 protected:
  struct Step {
    int64_t Amount;
    float Bonus;
    int64_t Refund;
  };
  AepTier() = default;
  virtual std::vector<Step> GetSteps() const = 0;
};

// One level. Its bonus is the whole bonus at this level, and the refund what a step down gives back.
struct AepTierAddition : Record {
  int32_t Amount = 0;
  int32_t Bonus = 0;
  int32_t RefundAmount = 0;

  void Describe(Fields& fields) override;
};

struct AepTierPercentage : Record {
  int32_t Amount = 0;
  float Bonus = 1;  // a factor
  int32_t RefundAmount = 0;

  void Describe(Fields& fields) override;
};

struct AepTierAdditionData : AepTier {
  std::vector<AepTierAddition> AdditionList;  // from level 0 on

  void Describe(Fields& fields) override;

 protected:
  std::vector<Step> GetSteps() const override;
};
using AepTierAdditionDataWrapper = AuthoredObjectWrapper<AepTierAdditionData>;

struct AepTierPercentageData : AepTier {
  std::vector<AepTierPercentage> PercentageList;  // from level 0 on

  void Describe(Fields& fields) override;

 protected:
  std::vector<Step> GetSteps() const override;
};
using AepTierPercentageDataWrapper = AuthoredObjectWrapper<AepTierPercentageData>;

// What boosts could raise. Only attack, health and speed have some.
enum class AepAttributeType : int32_t {
  Invalid = -1,
  Attack,
  Health,
  Speed,
  Defense,
  Critique,
  CriticalMultiplier
};
EnumerationNames NamesOf(AepAttributeType);

// Which table an attribute uses.
struct AepTierData : Record {
  using AttributeType = AepAttributeType;

  AttributeType Attribute = AttributeType::Attack;
  DataLink<Zal::AepTier> AepTier;

  void Describe(Fields& fields) override;
};

struct AepConfigurationData : Record {
  std::vector<AepTierData> AepTierDataList;
  int32_t MaxAepBoostLevel = 30;  // of all boosts together, for creatures above it; prestige adds to it

  const AepTierData* GetTierData(AepTierData::AttributeType attribute) const;
  // The attribute's table, or none.
  Ptr<Zal::AepTier> GetTier(AepTierData::AttributeType attribute) const;

  void Describe(Fields& fields) override;
};
using AepConfigurationDataWrapper = AuthoredObjectWrapper<AepConfigurationData>;

// How a boost resource is shown. Icons are paths on the content network.
struct AEPStaticData : Record {
  std::string LocalizedName;
  std::string NoBackgroundIconPath;
  std::string RewardIconPath;

  void Describe(Fields& fields) override;
};
using AEPStaticDataWrapper = AuthoredObjectWrapper<AEPStaticData>;

// The same for the tokens that take boosts back.
struct AEPResetTokenStaticData : Record {
  std::string LocalizedFullName;
  std::string LocalizedAttributeName;
  std::string BigIconPath;
  std::string RewardIconPath;
  int32_t ExpirationDayInMail = 0;

  void Describe(Fields& fields) override;
};
using AEPResetTokenStaticDataWrapper = AuthoredObjectWrapper<AEPResetTokenStaticData>;

}  // namespace Zal
