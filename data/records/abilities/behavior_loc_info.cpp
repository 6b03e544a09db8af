// Which text tells about which behaviour.
#include <typeindex>
#include <unordered_map>

#include "data/framework/assets_manager.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_loc_data.h"
#include "data/records/abilities/localization_segment_config.h"

namespace Zal {
namespace {

using Config = LocalizationSegmentConfig;
using LocInfoFinder = Ptr<LocInfo> (*)(const Config& config, const BehaviorData& behavior);

// TEXT points to a member of the configuration, LOC_INFO to the line within the record found
// there. As both are template arguments, an instance is a plain function that fits LocInfoFinder
// and can go into the table.
template <auto TEXT, auto LOC_INFO = &BehaviorLocData::LocInfo>
Ptr<LocInfo> Find(const Config& config, const BehaviorData&) {
  const auto text = (config.*TEXT).GetNoWarning();
  // A configuration without this text gives null instead of a line.
  return text ? (*text).*LOC_INFO : nullptr;
}

// For records with one line for a rise and one for a fall.
template <auto TEXT, auto BUFF_LOC, auto DEBUFF_LOC>
Ptr<LocInfo> FindBySign(const Config& config, const BehaviorData& behavior) {
  // Zero counts as a buff, as it does for the icons: -0.25 takes DEBUFF_LOC, while 0 and 0.25 take
  // BUFF_LOC.
  return behavior.GetPercentage() < 0 ? Find<TEXT, DEBUFF_LOC>(config, behavior)
                                      : Find<TEXT, BUFF_LOC>(config, behavior);
}

// Damage to oneself has its own line, by the same test that gives it its own icon in
// BehaviorDamageHpIconData.
Ptr<LocInfo> FindForDamageHp(const Config& config, const BehaviorData& behavior) {
  return behavior.TargetGroup == BehaviorData::TargetGroupType::Self
             ? Find<&Config::DamageHp, &BehaviorDamageHpLocData::SacrificeLoc>(config, behavior)
             : Find<&Config::DamageHp>(config, behavior);
}

// Built on the first call and then shared. The keys are exact classes, so a class derived from one
// of them needs an entry of its own.
const std::unordered_map<std::type_index, LocInfoFinder>& Finders() {
  static const std::unordered_map<std::type_index, LocInfoFinder> FINDERS = {
      {typeid(BehaviorDamageBasicData), Find<&Config::DamageBasic>},
      {typeid(BehaviorDamageHpBasedData), FindForDamageHp},
      {typeid(BehaviorDamageMetabolizeData), Find<&Config::DamageMetabolize>},
      {typeid(BehaviorHealPercentageData), Find<&Config::HealPercent>},
      {typeid(BehaviorEffectDurationBuffDebuffData),
       FindBySign<&Config::BuffDebuff, &BehaviorBuffDebuffLocData::BuffLoc,
                  &BehaviorBuffDebuffLocData::DebuffLoc>},
      {typeid(BehaviorEffectDurationResistanceBuffDebuffData),
       FindBySign<&Config::ResistanceBuffDebuff, &BehaviorResistanceBuffDebuffLocData::BuffLoc,
                  &BehaviorResistanceBuffDebuffLocData::DebuffLoc>},
      {typeid(BehaviorEffectDurationCounterAttackData),
       Find<&Config::SpecialLocData, &SpecialLocData::CounterAttack>},
      {typeid(BehaviorEffectDurationOnOpponentEscapeData),
       Find<&Config::SpecialLocData, &SpecialLocData::OnOpponentEscape>},
      {typeid(BehaviorEffectInstantCleansedData),
       Find<&Config::Cleanse, &BehaviorCleanseLocData::CleanseLoc>},
      {typeid(BehaviorEffectInstantNullifyData), Find<&Config::Nullify, &BehaviorNullifyLocData::NullifyLoc>},
      {typeid(BehaviorEffectDurationCheatDeathData), Find<&Config::CheatDeath>},
      {typeid(BehaviorEffectDurationDazeData), Find<&Config::Daze>},
      {typeid(BehaviorEffectDurationDodgeData), Find<&Config::Dodge>},
      {typeid(BehaviorEffectDurationDotData), Find<&Config::DoT>},
      {typeid(BehaviorEffectDurationHealOnAttackData), Find<&Config::HealOnAttack>},
      {typeid(BehaviorEffectDurationInvisibleData), Find<&Config::Invisible>},
      {typeid(BehaviorEffectDurationLifeLeechData), Find<&Config::LifeLeech>},
      {typeid(BehaviorEffectDurationLockdownData), Find<&Config::Lockdown>},
      {typeid(BehaviorEffectDurationShieldData), Find<&Config::Shield>},
      {typeid(BehaviorEffectDurationStunData), Find<&Config::Stun>},
      {typeid(BehaviorEffectDurationSwapPreventionData), Find<&Config::SwapPrevention>},
      {typeid(BehaviorEffectDurationTauntData), Find<&Config::Taunt>},
      {typeid(BehaviorEffectDurationVulnerableData), Find<&Config::Vulnerable>},
      {typeid(BehaviorEffectInstantDestroyShieldsData), Find<&Config::DestroyShield>},
      {typeid(BehaviorEffectInstantRemoveDebuffDamageData), Find<&Config::RemoveDebuffDamage>},
      {typeid(BehaviorEffectInstantReturnHandData), Find<&Config::ReturnHand>},
      {typeid(BehaviorEffectInstantScrubbedData), Find<&Config::Scrubbed>},
  };
  return FINDERS;
}

}  // namespace

// Null when there is no configuration, no entry for the class or no text in the configuration, so
// callers must be ready for it.
Ptr<LocInfo> BehaviorData::GetLocInfo() const {
  const Ptr<Config> config = GetConfiguration<Config>();
  if (!config) return nullptr;
  // Comes before the table because the cast also accepts derived classes. One line thus serves all
  // immunities, and none of them needs an entry in Finders.
  if (dynamic_cast<const BehaviorEffectImmunityData*>(this)) {
    return Find<&Config::Immune, &BehaviorImmuneLocData::ImmuneLoc>(*config, *this);
  }
  // Gives the class of the object itself, though the method belongs to BehaviorData. A
  // BehaviorEffectDurationStunData finds the entry that leads to Config::Stun.
  const auto finder = Finders().find(typeid(*this));
  return finder == Finders().end() ? nullptr : finder->second(*config, *this);
}

}  // namespace Zal
