#include "data/records/creatures/prestige_benefits.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/creatures/creature_milestone_data.h"

namespace Zal {

void AbilitySwapBenefitData::Describe(Fields& fields) { fields("ba", BonusAbility); }
void NewPassiveBenefitData::Describe(Fields& fields) { fields("pa", PassiveAbility); }
void NewReactivePassiveBenefitData::Describe(Fields& fields) { fields("rpa", ReactivePassiveAbility); }
void AepPointBenefitData::Describe(Fields& fields) { fields("bp", BonusAEPPoint); }

void ResistanceBenefitData::Describe(Fields& fields) {
  fields("rt", ResistanceType);
  fields("bp", BonusPercentage);
}

void StatsEnhanceBenefitData::Describe(Fields& fields) {
  fields("st", StatType);
  fields("bp", BonusPercentage);
}

// Texts

std::string AbilitySwapBenefitData::GetBenefitValue() const {
  const Ptr<AbilityStaticData> ability = BonusAbility.GetNoWarning();
  return Localize(ability ? ability->Name : "");
}

std::string NewPassiveBenefitData::GetBenefitValue() const {
  const Ptr<PassiveStaticData> passive = PassiveAbility.GetNoWarning();
  return Localize(passive ? passive->Name : "");
}

std::string NewReactivePassiveBenefitData::GetBenefitValue() const {
  return Localize(ReactivePassiveStaticData::REACITVE_PASSIVE_NAME_LOC);
}

std::string ResistanceBenefitData::GetBenefitValue() const { return GetPercentageText(BonusPercentage); }

std::string StatsEnhanceBenefitData::GetBenefitValue() const {
  const bool isFactor =
      StatType == AepTierData::AttributeType::Attack || StatType == AepTierData::AttributeType::Health;
  return isFactor ? GetPercentageText(BonusPercentage - 1) : "+ " + Orvex::ToText(BonusPercentage);
}

std::string AepPointBenefitData::GetBenefitValue() const { return Localize("IDS_BOOST_MAX"); }

// Icons

std::optional<AssetIdentifier> AbilitySwapBenefitData::GetBenefitIcon() const {
  const Ptr<AbilityStaticData> ability = BonusAbility.GetNoWarning();
  return ability ? std::optional(ability->GetAbilityIcon()) : std::nullopt;
}

std::optional<AssetIdentifier> NewPassiveBenefitData::GetBenefitIcon() const {
  const Ptr<PassiveStaticData> passive = PassiveAbility.GetNoWarning();
  return passive ? std::optional(passive->GetAbilityIcon()) : std::nullopt;
}

std::optional<AssetIdentifier> NewReactivePassiveBenefitData::GetReactivePassiveSmallIcon() const {
  const Ptr<ReactivePassiveStaticData> passive = ReactivePassiveAbility.GetNoWarning();
  return passive ? passive->Icon.GetNoWarning() : std::nullopt;
}

std::string_view ResistanceBenefitData::ResistanceName() const {
  static constexpr std::array<std::string_view, 11> NAMES = {
      "Stun",        "SwapPrevention",       "Rend",  "DoT",           "Distraction",
      "SpeedDebuff", "CriticalChanceDebuff", "Taunt", "Vulnerability", "ArmorDebuff",
      "Affliction"};
  const auto kind = static_cast<size_t>(ResistanceType);
  return kind < NAMES.size() ? NAMES[kind] : "";
}

std::optional<AssetIdentifier> ResistanceBenefitData::GetBenefitIcon() const {
  const std::string_view name = ResistanceName();
  return name.empty() ? std::nullopt : std::optional(GetResistanceIcon(name, BonusPercentage));
}

std::optional<AssetIdentifier> StatsEnhanceBenefitData::GetBenefitIcon() const {
  switch (StatType) {
    case AepTierData::AttributeType::Attack:
      return AssetIdentifier("global", "Icon_Stats_Attack.png");
    case AepTierData::AttributeType::Health:
      return AssetIdentifier("global", "Icon_Stats_Health.png");
    case AepTierData::AttributeType::Speed:
      return AssetIdentifier("global", "Icon_Stats_HitSpeed.png");
    default:
      return std::nullopt;
  }
}

std::optional<AssetIdentifier> AepPointBenefitData::GetBenefitIcon() const {
  return AssetIdentifier("global", "Icon_AEPboost_" + std::to_string(BonusAEPPoint) + ".png");
}

}  // namespace Zal
