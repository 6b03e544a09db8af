// What a prestige level can bring.
#pragma once
#include "data/records/battles/aep_tier.h"
#include "data/records/battles/constraint_data.h"
#include "data/records/creatures/creature_prestige_config_data.h"

namespace Zal {

// An ability that takes the place of one of the creature's own, which the player can choose.
struct AbilitySwapBenefitData : PrestigeBenefitData {
  DataLink<AbilityStaticData> BonusAbility;

  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override;
  void Describe(Fields& fields) override;
};

struct NewPassiveBenefitData : PrestigeBenefitData {
  DataLink<PassiveStaticData> PassiveAbility;

  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override;
  void Describe(Fields& fields) override;
};

struct NewReactivePassiveBenefitData : PrestigeBenefitData {
  DataLink<ReactivePassiveStaticData> ReactivePassiveAbility;

  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override { return std::nullopt; }
  std::optional<AssetIdentifier> GetReactivePassiveSmallIcon() const;
  void Describe(Fields& fields) override;
};

struct ResistanceBenefitData : PrestigeBenefitData {
  ResistanceConstraintData::ResistanceTypeEnum ResistanceType{};
  float BonusPercentage = 0;  // a fraction: 1 is immunity

  std::string_view ResistanceName() const;  // such as "Stun"; empty for the last two kinds
  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override;
  void Describe(Fields& fields) override;
};

struct StatsEnhanceBenefitData : PrestigeBenefitData {
  AepTierData::AttributeType StatType = AepTierData::AttributeType::Attack;
  float BonusPercentage = 1;  // a factor for attack and health, an amount to add for speed

  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override;
  void Describe(Fields& fields) override;
};

struct AepPointBenefitData : PrestigeBenefitData {
  int32_t BonusAEPPoint = 0;

  std::string GetBenefitValue() const override;
  std::optional<AssetIdentifier> GetBenefitIcon() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
