// An ability as a creature carries it. Two kinds of item stand for one of two abilities: by the creature's
// health, or in revenge mode.
#pragma once
#include "data/records/record.h"

namespace Zal {

// On which side of its threshold the creature's health is; Full outside a battle, and for abilities without one.
enum class ThresholdDisplay { Full, Secure, Threatened };
enum class RevengeDisplay { Full, Normal, Revenge };

struct AbilityItem : Record {
  DataLink<AbilityStaticData> Ability;
  int32_t AnimationTiming = 3000;  // the game reads neither of these two
  int32_t ReactionStartTime = -1;

  // The ability that counts for this display.
  virtual const DataLink<AbilityStaticData>& GetAbility(ThresholdDisplay, RevengeDisplay) const {
    return Ability;
  }
  // The second ability of an item that stands for one of two.
  virtual const DataLink<AbilityStaticData>* GetOtherAbility() const { return nullptr; }

  bool HasAbility(const std::string& abilityGuid) const { return Ability.Guid == abilityGuid; }
  bool IsBypassTinyThreshold(ThresholdDisplay threshold, RevengeDisplay revenge) const;
  bool IsDamageAllOpponents(ThresholdDisplay threshold, RevengeDisplay revenge) const;
  bool ShouldShowBypassAlertMiniIcon(bool isTeamMode, ThresholdDisplay threshold,
                                     RevengeDisplay revenge) const;

  void Describe(Fields& fields) override;
};

struct ThresholdAbilityItem : AbilityItem {
  enum class ThresholdHealthCondition { Higher, Lower };
  // In percent.
  enum class ThresholdHealthValue {
    TwentyFive = 25,
    ThirtyThree = 33,
    Fifty = 50,
    SixtySix = 66,
    SeventyFive = 75
  };

  ThresholdHealthCondition ThresholdCondition = ThresholdHealthCondition::Higher;
  ThresholdHealthValue ThresholdValue{};
  DataLink<AbilityStaticData> OverrideThresholdAbility;  // used while the condition holds; may be empty

  const DataLink<AbilityStaticData>& GetAbility(ThresholdDisplay threshold, RevengeDisplay) const override;
  const DataLink<AbilityStaticData>* GetOtherAbility() const override { return &OverrideThresholdAbility; }
  // As a fraction of full health.
  float GetThresholdValue() const;
  Ptr<AbilityStaticData> GetAbilityForHp(int32_t hp, int32_t hpMax) const;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(ThresholdAbilityItem::ThresholdHealthCondition);

struct RevengeAbilityItem : AbilityItem {
  DataLink<AbilityStaticData> RevengeAbility;

  const DataLink<AbilityStaticData>& GetAbility(ThresholdDisplay, RevengeDisplay revenge) const override {
    return revenge == RevengeDisplay::Revenge ? RevengeAbility : Ability;
  }
  const DataLink<AbilityStaticData>* GetOtherAbility() const override { return &RevengeAbility; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
