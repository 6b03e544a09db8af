#include "creatures/abilities/behavior_loc_processors.h"

#include <unordered_map>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "creatures/abilities/loc_processor_utils.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "engine/fields/enumeration_names.h"

namespace Zal {
namespace {

using Block = DescriptionBlockElement;
using Group = BehaviorDescGroup;
using Config = LocalizationSegmentConfig;
using Texts = LocalizationSegmentData;
using Utils = LocProcessorUtils;

// The values that most texts ask for.
class Values : public LocValues {
 public:
  Values&& Add(std::string_view key, std::string value) && {
    emplace(key, std::move(value));
    return std::move(*this);
  }
  Values&& Percent(float percent) && {
    return std::move(*this).Add(Texts::PERCENT_KEY, Utils::FormatPercent(percent));
  }
  Values&& DodgePercent(float percent) && {
    return std::move(*this).Add(Texts::DODGE_PERCENT_KEY, Utils::FormatPercent(percent));
  }
  Values&& Duration(const BehaviorEffectDurationData& behavior) && {
    return std::move(*this).Add(Texts::DURATION_KEY, Utils::GenerateDurationText(behavior));
  }
  Values&& Effects(std::string effects) && {
    return std::move(*this).Add(Texts::EFFECTS_KEY, std::move(effects));
  }
};

// The group's first behaviour, which has the numbers for all of them.
template <class Behavior>
const Behavior& First(const Group& group, std::string_view processor) {
  const auto* const first = dynamic_cast<const Behavior*>(group.Behaviors.front().Get());
  if (first) return *first;
  throw Engine::ArgumentError(
      Orvex::Format("Wrong data type. Cannot process localization for behavior of type {0} with  {1}",
                    Engine::ReadableTypeName(group.BehaviorType().name()), processor));
}

// Whether there is a text; reports when there is none. The name is that of the missing one.
bool Check(const Ptr<LocInfo>& text, std::string_view name) {
  if (!text) LogWrapper::LogError("LocInfo is null for " + std::string(name));
  return bool(text);
}

void AddLine(Block& block, const Ptr<LocInfo>& text, std::string_view name, const LocValues& values = {}) {
  if (Check(text, name)) block.AddContentElement(Utils::Fill(text->LocId, values), text->Icon);
}

// The names of all that the group's behaviours change, remove or prevent. One without a text is reported.
template <class Behavior, class Value, class LocIds>
std::string ListEffects(const Group& group, Value Behavior::* value, const LocIds& locIds,
                        const std::string& notSupported) {
  std::string effects;
  for (const auto& behavior : group.Behaviors) {
    const Value effect = (*behavior.As<Behavior>()).*value;
    const std::string* const locId = locIds.Find(effect);
    if (!locId) {
      LogWrapper::LogErrorFormat(notSupported, Engine::NameOf(effect));
    } else if (!locId->empty()) {
      Utils::AppendEffect(effects, *locId);
    }
  }
  return effects;
}

std::string GetDamageText(const Group& group, const BehaviorDamageBasicData& damage, float attackAmount) {
  return group.IsCreatureSpecific ? Orvex::ToText(Utils::GetDamage(damage, attackAmount))
                                  : Utils::FormatMultiplier(damage.DamageMultiplier);
}

int32_t CountOf(const Group& group) { return static_cast<int32_t>(group.Behaviors.size()); }

}  // namespace

// --- Health

void BehaviorDamageBasicLocProcessor(Block& block, const Group& group, float attackAmount) {
  const auto& damage = First<BehaviorDamageBasicData>(group, "BehaviorBasicDamageLocProcessor");
  const auto texts = Utils::GetText(&Config::DamageBasic);
  if (!Check(texts->LocInfo, "BehaviorDamageBasicLocData.LocInfo")) return;
  const auto values = Values().Add(Texts::DAMAGE_KEY, GetDamageText(group, damage, attackAmount));
  block.AddContentElement(Utils::GenerateDamageText(damage, *texts, CountOf(group), values),
                          texts->LocInfo->Icon);
}

void BehaviorDamageHpLocProcessor(Block& block, const Group& group, float) {
  const auto& damage = First<BehaviorDamageHpBasedData>(group, "BehaviorDamageHpLocProcessor");
  const auto texts = Utils::GetText(&Config::DamageHp);
  const auto values = Values().Percent(damage.DamagePercentage);
  if (group.IsTargetSelf) {
    AddLine(block, texts->SacrificeLoc, "BehaviorDamageHpLocData.SacrificeLoc", values);
  } else if (Check(texts->LocInfo, "BehaviorDamageHpLocData.LocInfo")) {
    block.AddContentElement(Utils::GenerateDamageText(damage, *texts, CountOf(group), values),
                            texts->LocInfo->Icon);
  }
}

void BehaviorDamageMetabolizeLocProcessor(Block& block, const Group& group, float attackAmount) {
  const auto& damage = First<BehaviorDamageMetabolizeData>(group, "BehaviorDamageMetabolizeLocProcessor");
  const auto texts = Utils::GetText(&Config::DamageMetabolize);
  if (!Check(texts->LocInfo, "BehaviorDamageMetabolizeLocData.LocInfo")) return;
  const auto values = Values()
                          .Add(Texts::DAMAGE_KEY, GetDamageText(group, damage, attackAmount))
                          .Add(Texts::DEVOUR_PERCENT_KEY, Utils::FormatPercent(damage.MetabolizePercentage))
                          .Add(Texts::DEVOUR_DURATION_KEY, Orvex::ToText(damage.MetabolizeDuration));
  block.AddContentElement(Utils::GenerateDamageText(damage, *texts, 1, values), texts->LocInfo->Icon);
}

void BehaviorHealPercentLocProcessor(Block& block, const Group& group, float) {
  const auto& heal = First<BehaviorHealPercentageData>(group, "BehaviorHealPercentLocProcessor");
  const auto texts = Utils::GetText(&Config::HealPercent);
  if (!Check(texts->LocInfo, "BehaviorHealPercentLocData.LocInfo")) return;
  const bool isByHealth = heal.PercentageBase == HealPercentageBase::TargetMaxHp;
  block.AddContentElement(Utils::Fill(isByHealth ? texts->HealByTargetMaxHpLoc : texts->HealByDamageLoc,
                                      Values().Percent(heal.Percentage)),
                          texts->LocInfo->Icon);
}

void BehaviorHealOnAttackLocProcessor(Block& block, const Group& group, float) {
  const auto& heal = First<BehaviorEffectDurationHealOnAttackData>(group, "BehaviorHealOnAttackLocProcessor");
  AddLine(block, Utils::GetText(&Config::HealOnAttack)->LocInfo, "BehaviorHealOnAttackLocData.LocInfo",
          Values().Percent(heal.Percentage).Duration(heal));
}

void BehaviorLifeLeechLocProcessor(Block& block, const Group& group, float) {
  const auto& leech = First<BehaviorEffectDurationLifeLeechData>(group, "BehaviorLifeLeechLocProcessor");
  AddLine(block, Utils::GetText(&Config::LifeLeech)->LocInfo, "BehaviorLifeLeechLocData.LocInfo",
          Values().Percent(leech.Percentage).Duration(leech));
}

void BehaviorDotLocProcessor(Block& block, const Group& group, float) {
  const auto& bleeding = First<BehaviorEffectDurationDotData>(group, "BehaviorDotLocProcessor");
  AddLine(block, Utils::GetText(&Config::DoT)->LocInfo, "BehaviorDotLocData.LocInfo",
          Values().Percent(bleeding.PercentagePerTick).Duration(bleeding));
}

// --- Attributes and resistances

void BehaviorBuffDebuffLocProcessor(Block& block, const Group& group, float) {
  using Buff = BehaviorEffectDurationBuffDebuffData;
  const auto& buff = First<Buff>(group, "BehaviorBuffDebuffLocProcessor");
  const auto texts = Utils::GetText(&Config::BuffDebuff);
  const auto text = buff.Percentage >= 0 ? texts->BuffLoc : texts->DebuffLoc;
  if (!Check(text, "BehaviorBuffDebuffLocData.")) return;
  const std::string effects = ListEffects(
      group, &Buff::AffectedAttribute, texts->Attributes,
      "BehaviorBuffDebuffLocProcessor.GetBehaviorEffectLocInfo - The attribute {0} isn't supported "
      "by the BehaviorBuffDebuffLocProcessor.");
  AddLine(block, text, "", Values().Percent(buff.Percentage).Duration(buff).Effects(effects));
}

void BehaviorResistanceBuffDebuffLocProcessor(Block& block, const Group& group, float) {
  using Change = BehaviorEffectDurationResistanceBuffDebuffData;
  const auto& change = First<Change>(group, "BehaviorResistanceBuffDebuffLocProcessor");
  const auto texts = Utils::GetText(&Config::ResistanceBuffDebuff);
  const bool isBuff = change.Percentage >= 0;
  const auto text = isBuff ? texts->BuffLoc : texts->DebuffLoc;
  // A resistance that stays the same has a text without an icon of its own.
  if (!change.IsConstant && !Check(text, "BehaviorResistanceBuffDebuffLocData")) return;
  const std::string& constant = isBuff ? texts->BuffConstantLoc : texts->DebuffConstantLoc;
  const std::string effects =
      ListEffects(group, &Change::AffectedResistance, texts->Resistances,
                  "The attribute {0} isn't supported by the BehaviorResistanceBuffDebuffLocProcessor.");
  block.AddContentElement(Utils::Fill(change.IsConstant ? constant : text->LocId,
                                      Values().Percent(change.Percentage).Duration(change).Effects(effects)),
                          text ? text->Icon : ImageLink());
}

void BehaviorCleanseLocProcessor(Block& block, const Group& group, float) {
  const auto texts = Utils::GetText(&Config::Cleanse);
  if (!Check(texts->CleanseLoc, "BehaviorCleanseLocData.CleanseLoc.")) return;
  const std::string effects =
      ListEffects(group, &BehaviorEffectInstantCleansedData::CleanseEffect, texts->Effects,
                  "The CleanseEffect {0} isn't supported by the BehaviorCleanseLocProcessor.");
  AddLine(block, texts->CleanseLoc, "", Values().Effects(effects));
}

void BehaviorNullifyLocProcessor(Block& block, const Group& group, float) {
  const auto texts = Utils::GetText(&Config::Nullify);
  if (!Check(texts->NullifyLoc, "BehaviorNullifyLocData.NullifyLoc")) return;
  const std::string effects =
      ListEffects(group, &BehaviorEffectInstantNullifyData::NullifyEffect, texts->Effects,
                  "The NullifyEffect {0} isn't supported by the BehaviorNullifyLocProcessor.");
  AddLine(block, texts->NullifyLoc, "", Values().Effects(effects));
}

namespace {

const std::string* FindImmunity(const BehaviorImmuneLocData& texts, const BehaviorData& immunity) {
  using Text = std::string BehaviorImmuneLocData::*;
  static const std::unordered_map<std::type_index, Text> TEXTS = {
      {typeid(BehaviorEffectDurationDamageReductionImmuneData), &BehaviorImmuneLocData::DamageReduction},
      {typeid(BehaviorEffectDurationDebuffImmuneData), &BehaviorImmuneLocData::AllDebuff},
      {typeid(BehaviorEffectDurationDoTImmuneData), &BehaviorImmuneLocData::DoT},
      {typeid(BehaviorEffectDurationSpeedReductionImmuneData), &BehaviorImmuneLocData::SpeedReduction},
      {typeid(BehaviorEffectDurationStunImmuneData), &BehaviorImmuneLocData::Stun},
      {typeid(BehaviorEffectDurationSwapPreventionImmuneData), &BehaviorImmuneLocData::SwapPrevention},
      {typeid(BehaviorEffectDurationVulnerableImmuneData), &BehaviorImmuneLocData::Vulnerability},
  };
  const auto text = TEXTS.find(typeid(immunity));
  return text == TEXTS.end() ? nullptr : &(texts.*text->second);
}

}  // namespace

void BehaviorImmuneLocProcessor(Block& block, const Group& group, float) {
  const auto& first = First<BehaviorEffectDurationData>(group, "BehaviorImmuneLocProcessor");
  const auto texts = Utils::GetText(&Config::Immune);
  if (!Check(texts->ImmuneLoc, "BehaviorImmuneLocData.ImmuneLoc")) return;
  std::string effects;
  for (const auto& immunity : group.Behaviors) {
    if (const std::string* const locId = FindImmunity(*texts, *immunity)) {
      Utils::AppendEffect(effects, *locId);
    } else {
      LogWrapper::LogErrorFormat("The Immune type {0} isn't supported by the BehaviorImmuneLocProcessor.",
                                 Engine::ReadableTypeName(typeid(*immunity).name()));
    }
  }
  AddLine(block, texts->ImmuneLoc, "", Values().Duration(first).Effects(effects));
}

// --- Defence

void BehaviorShieldLocProcessor(Block& block, const Group& group, float) {
  const auto& shield = First<BehaviorEffectDurationShieldData>(group, "BehaviorShieldLocProcessor");
  AddLine(block, Utils::GetText(&Config::Shield)->LocInfo, "BehaviorShieldLocData.LocInfo",
          Values().Percent(shield.ShieldValue).Duration(shield));
}

void BehaviorDodgeLocProcessor(Block& block, const Group& group, float) {
  const auto& dodge = First<BehaviorEffectDurationDodgeData>(group, "BehaviorDodgeLocProcessor");
  AddLine(
      block, Utils::GetText(&Config::Dodge)->LocInfo, "BehaviorDodgeLocData.LocInfo",
      Values().Percent(dodge.PercentageDodge).DodgePercent(dodge.PercentageDamageReduction).Duration(dodge));
}

void BehaviorInvisibleLocProcessor(Block& block, const Group& group, float) {
  const auto& cloak = First<BehaviorEffectDurationInvisibleData>(group, "BehaviorInvisibleLocProcessor");
  AddLine(block, Utils::GetText(&Config::Invisible)->LocInfo, "BehaviorInvisibleLocData.LocInfo",
          Values()
              .Percent(cloak.PercentageDodge)
              .DodgePercent(cloak.PercentageDamageReduction)
              .Duration(cloak)
              .Add(Texts::MULTIPLIER_KEY, Orvex::ToText(cloak.MultiplierNextAttack)));
}

void BehaviorCheatDeathLocProcessor(Block& block, const Group& group, float) {
  const auto& survival = First<BehaviorEffectDurationCheatDeathData>(group, "BehaviorCheatDeathLocProcessor");
  AddLine(block, Utils::GetText(&Config::CheatDeath)->LocInfo, "BehaviorCheatDeathLocData.LocInfo",
          Values().Percent(survival.Percentage).Duration(survival));
}

// --- What hinders

void BehaviorStunLocProcessor(Block& block, const Group& group, float) {
  const auto& stun = First<BehaviorEffectDurationStunData>(group, "BehaviorStunLocProcessor");
  AddLine(block, Utils::GetText(&Config::Stun)->LocInfo, "BehaviorStunLocData.LocInfo",
          Values().Percent(stun.PercentageSuccess).Duration(stun));
}

void BehaviorDazeLocProcessor(Block& block, const Group& group, float) {
  const auto& daze = First<BehaviorEffectDurationDazeData>(group, "BehaviorDazeLocProcessor");
  AddLine(block, Utils::GetText(&Config::Daze)->LocInfo, "BehaviorDazeLocData.LocInfo",
          Values().Percent(daze.Percentage).Duration(daze));
}

void BehaviorLockdownLocProcessor(Block& block, const Group& group, float) {
  const auto& lockdown = First<BehaviorEffectDurationLockdownData>(group, "BehaviorLockdownLocProcessor");
  AddLine(block, Utils::GetText(&Config::Lockdown)->LocInfo, "BehaviorLockdownLocData.LocInfo",
          Values().Duration(lockdown));
}

void BehaviorSwapPreventionLocProcessor(Block& block, const Group& group, float) {
  const auto& hold =
      First<BehaviorEffectDurationSwapPreventionData>(group, "BehaviorSwapPreventionLocProcessor");
  AddLine(block, Utils::GetText(&Config::SwapPrevention)->LocInfo, "BehaviorSwapPreventionLocData.LocInfo",
          Values().Duration(hold));
}

void BehaviorTauntLocProcessor(Block& block, const Group& group, float) {
  const auto& taunt = First<BehaviorEffectDurationTauntData>(group, "BehaviorTauntLocProcessor");
  AddLine(block, Utils::GetText(&Config::Taunt)->LocInfo, "BehaviorTauntLocData.LocInfo",
          Values().Duration(taunt));
}

void BehaviorVulnerableLocProcessor(Block& block, const Group& group, float) {
  const auto& vulnerable =
      First<BehaviorEffectDurationVulnerableData>(group, "BehaviorVulnerableLocProcessor");
  AddLine(block, Utils::GetText(&Config::Vulnerable)->LocInfo, "BehaviorVulnerableLocData.LocInfo",
          Values().Duration(vulnerable));
}

// --- What acts at once, and has no numbers

void BehaviorDestroyShieldLocProcessor(Block& block, const Group&, float) {
  AddLine(block, Utils::GetText(&Config::DestroyShield)->LocInfo, "BehaviorDestroyShieldLocData.LocInfo");
}
void BehaviorRemoveDebuffDamageLocProcessor(Block& block, const Group&, float) {
  AddLine(block, Utils::GetText(&Config::RemoveDebuffDamage)->LocInfo,
          "BehaviorRemoveDebuffDamageLocData.LocInfo");
}
void BehaviorReturnHandLocProcessor(Block& block, const Group&, float) {
  AddLine(block, Utils::GetText(&Config::ReturnHand)->LocInfo, "BehaviorReturnHandLocData.LocInfo");
}
void BehaviorScrubbedLocProcessor(Block& block, const Group&, float) {
  AddLine(block, Utils::GetText(&Config::Scrubbed)->LocInfo, "BehaviorScrubbedLocData.LocInfo");
}

// --- Which one for which

namespace {

const std::unordered_map<std::type_index, BehaviorLocProcessor*>& ProcessFunctions() {
  static const std::unordered_map<std::type_index, BehaviorLocProcessor*> FUNCTIONS = {
      {typeid(BehaviorEffectDurationBuffDebuffData), BehaviorBuffDebuffLocProcessor},
      {typeid(BehaviorEffectInstantCleansedData), BehaviorCleanseLocProcessor},
      {typeid(BehaviorDamageBasicData), BehaviorDamageBasicLocProcessor},
      {typeid(BehaviorDamageHpBasedData), BehaviorDamageHpLocProcessor},
      {typeid(BehaviorDamageMetabolizeData), BehaviorDamageMetabolizeLocProcessor},
      {typeid(BehaviorEffectInstantDestroyShieldsData), BehaviorDestroyShieldLocProcessor},
      {typeid(BehaviorEffectDurationDodgeData), BehaviorDodgeLocProcessor},
      {typeid(BehaviorEffectDurationDotData), BehaviorDotLocProcessor},
      {typeid(BehaviorEffectDurationHealOnAttackData), BehaviorHealOnAttackLocProcessor},
      {typeid(BehaviorHealPercentageData), BehaviorHealPercentLocProcessor},
      {typeid(BehaviorEffectDurationDamageReductionImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationDebuffImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationDoTImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationSpeedReductionImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationStunImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationSwapPreventionImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationVulnerableImmuneData), BehaviorImmuneLocProcessor},
      {typeid(BehaviorEffectDurationInvisibleData), BehaviorInvisibleLocProcessor},
      {typeid(BehaviorEffectDurationLifeLeechData), BehaviorLifeLeechLocProcessor},
      {typeid(BehaviorEffectDurationLockdownData), BehaviorLockdownLocProcessor},
      {typeid(BehaviorEffectInstantNullifyData), BehaviorNullifyLocProcessor},
      {typeid(BehaviorEffectInstantRemoveDebuffDamageData), BehaviorRemoveDebuffDamageLocProcessor},
      {typeid(BehaviorEffectDurationResistanceBuffDebuffData), BehaviorResistanceBuffDebuffLocProcessor},
      {typeid(BehaviorEffectInstantReturnHandData), BehaviorReturnHandLocProcessor},
      {typeid(BehaviorEffectInstantScrubbedData), BehaviorScrubbedLocProcessor},
      {typeid(BehaviorEffectDurationShieldData), BehaviorShieldLocProcessor},
      {typeid(BehaviorEffectDurationStunData), BehaviorStunLocProcessor},
      {typeid(BehaviorEffectDurationSwapPreventionData), BehaviorSwapPreventionLocProcessor},
      {typeid(BehaviorEffectDurationTauntData), BehaviorTauntLocProcessor},
      {typeid(BehaviorEffectDurationVulnerableData), BehaviorVulnerableLocProcessor},
      {typeid(BehaviorEffectDurationCheatDeathData), BehaviorCheatDeathLocProcessor},
      {typeid(BehaviorEffectDurationDazeData), BehaviorDazeLocProcessor},
  };
  return FUNCTIONS;
}

}  // namespace

void BehaviorLocProcessorDispatcher::ProcessBehaviorDescGroup(Block& block, const Group& group,
                                                              float attackAmount) {
  const auto function = ProcessFunctions().find(group.BehaviorType());
  if (function != ProcessFunctions().end()) return function->second(block, group, attackAmount);
  LogWrapper::LogErrorFormat("The type {0} isn't supported by any localization processor.",
                             Engine::ReadableTypeName(group.BehaviorType().name()));
}

}  // namespace Zal
