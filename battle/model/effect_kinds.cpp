#include "battle/model/effect_kinds.h"

#include <algorithm>
#include <array>

#include "battle/model/battle_effect.h"

namespace Zal {

namespace {

template <class Effect>
Ptr<BattleEffect> Make(EffectKind kind) {
  return New<Effect>(kind);
}

constexpr auto INSTANT = &Make<BattleEffectInstant>;
constexpr auto DURATION = &Make<BattleEffectDuration>;
constexpr auto ATTACKS = &Make<BattleEffectAttackCount>;
constexpr auto PERCENT = &Make<BattleEffectBuffDebuff>;

constexpr EffectNature BUFF = EffectNature::Buff;
constexpr EffectNature DEFENSE = EffectNature::DefenseBuff;
constexpr EffectNature DEBUFF = EffectNature::Debuff;
constexpr EffectIntent HELP = EffectIntent::Help;
constexpr EffectIntent HARM = EffectIntent::Harm;

using Icon = FloatingTextIcon;
using Kind = EffectKind;

// In the order of EffectKind. The classes choose some names and pictures by what an effect holds.
// clang-format off
constexpr std::array<EffectTraits, 53> KINDS = {{
    {Kind::Accelerate, "acce", DURATION, BUFF, HELP, "Accelerate", "IDS_EFFECT_ACCCELERATE", Icon::None, "", "", ""},
    {Kind::Armor, "", INSTANT, DEFENSE, HELP, "Armor", "IDS_EFFECT_ARMOR", Icon::None, "", "", ""},
    {Kind::BuffArmor, "barm", PERCENT, BUFF, HELP, "BuffArmor", "IDS_EFFECT_INCREASEARMOR", Icon::ArmorBuff,
     "IDS_EFFECT_INCREASEARMOR_DESC", "", "armorpercent"},
    {Kind::BuffAttack, "batt", PERCENT, BUFF, HELP, "BuffAttack", "IDS_EFFECT_INCREASEATTACK", Icon::DamageBuff,
     "IDS_EFFECT_INCREASEATTACK_DESC", "IDS_EFFECT_INCREASEATTACK_SHORT_DESC", "damagepercent"},
    {Kind::BuffCrit, "bcrit", PERCENT, BUFF, HELP, "BuffCrit", "IDS_EFFECT_INCREASECRIT", Icon::CriticalBuff,
     "IDS_EFFECT_INCREASECRIT_DESC", "IDS_EFFECT_INCREASECRIT_SHORT_DESC", "critpercent"},
    {Kind::BuffHeal, "bhea", PERCENT, BUFF, HELP, "BuffHeal", "IDS_EFFECT_BUFF_HEAL", Icon::HealBuff,
     "IDS_EFFECT_BUFF_HEAL_ATT_DESC", "IDS_EFFECT_BUFF_HEAL_DESC", "healingreceivedpercent"},
    {Kind::BuffPrevention, "bpre", DURATION, BUFF, HARM, "BuffPrevention", "IDS_EFFECT_BUFFPREVENTION", Icon::None,
     "", "", ""},
    {Kind::BuffResistance, "bres", &Make<BattleEffectResistanceBuffDebuff>, BUFF, HELP, "BuffResistance",
     "IDS_EFFECT_INCREASERESISTANCE", Icon::ResistBuff, "", "", ""},
    {Kind::BuffSpeed, "bspd", PERCENT, BUFF, HELP, "BuffSpeed", "IDS_EFFECT_INCREASESPEED", Icon::SpeedBuff,
     "IDS_EFFECT_INCREASESPEED_DESC", "", "speedpercent"},
    {Kind::CheatDeath, "chde", ATTACKS, DEFENSE, HELP, "BuffCheatDeath", "LSD_GLOSSARY_TITLE_CHEAT_DEATH",
     Icon::CheatDeath, "IDS_LSD_GLOSSARY_DESC_CHEAT_DEATH", "", ""},
    {Kind::Cleanse, "clean", INSTANT, BUFF, HELP, "Cleanse", "IDS_EFFECT_CLEANSE", Icon::CleanseAll, "", "", ""},
    {Kind::CounterAttack, "ctat", DURATION, DEFENSE, HELP, "CounterAttack", "IDS_EFFECT_COUNTERATTACK", Icon::None,
     "", "", ""},
    {Kind::DamageOverTime, "dot", &Make<BattleEffectDamageOverTime>, DEBUFF, HARM, "DamageOverTime",
     "IDS_EFFECT_DAMAGEOVERTIME", Icon::Wound, "IDS_EFFECT_DOT_DESC", "", ""},
    {Kind::DamageReductionImmune, "dareim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_DamageReductionIMMUNE",
     Icon::Immune, "", "", ""},
    {Kind::Daze, "dze", &Make<BattleEffectActivationCount>, DEBUFF, HARM, "Daze", "IDS_LSD_GLOSSARY_TITLE_DAZE",
     Icon::Daze, "IDS_LSD_GLOSSARY_DESC_DAZE", "", ""},
    {Kind::DebuffArmor, "darm", PERCENT, DEBUFF, HARM, "DebuffArmor", "IDS_EFFECT_DEBUFFARMOR", Icon::ArmorDebuff,
     "IDS_EFFECT_DEBUFFARMOR_DESC", "", "armorpercent"},
    {Kind::DebuffAttack, "datt", PERCENT, DEBUFF, HARM, "DebuffAttack", "IDS_EFFECT_DR", Icon::DamageDebuff,
     "IDS_EFFECT_DECREASEATTACK_DESC", "IDS_EFFECT_DECREASEATTACK_SHORT_DESC", "damagepercent"},
    {Kind::DebuffCrit, "dcrit", PERCENT, DEBUFF, HARM, "DebuffCrit", "IDS_EFFECT_DEBUFFCRIT", Icon::CriticalDebuff,
     "IDS_EFFECT_DECREASECRIT_DESC", "IDS_EFFECT_DECREASECRIT_SHORT_DESC", "critpercent"},
    {Kind::DebuffHeal, "dhea", PERCENT, DEBUFF, HARM, "DebuffHeal", "IDS_EFFECT_DEBUFF_HEAL", Icon::HealDebuff,
     "IDS_EFFECT_DEBUFF_HEAL_ATT_DESC", "IDS_EFFECT_DEBUFF_HEAL_DESC", "healingreceivedpercent"},
    {Kind::DebuffImmune, "dbim", DURATION, BUFF, HELP, "DebuffImmune", "IDS_EFFECT_DEBUFFIMMUNE", Icon::Immune,
     "", "", ""},
    {Kind::DebuffResistance, "dres", &Make<BattleEffectResistanceBuffDebuff>, DEBUFF, HARM, "DebuffResistance",
     "IDS_EFFECT_AFFLICTION", Icon::Affliction, "", "", ""},
    {Kind::DebuffSpeed, "dspd", PERCENT, DEBUFF, HARM, "DebuffSpeed", "IDS_EFFECT_DEBUFFSPEED", Icon::SpeedDebuff,
     "IDS_EFFECT_DECREASESPEED_DESC", "", "speedpercent"},
    {Kind::Decelerate, "dece", DURATION, BUFF, HARM, "Decelerate", "IDS_EFFECT_DECELERATE", Icon::None, "", "", ""},
    {Kind::DestroyShields, "dshl", INSTANT, DEBUFF, HARM, "DestroyShields", "IDS_EFFECT_DESTROYSHIELDS", Icon::None,
     "", "", ""},
    {Kind::Dodge, "ddg", &Make<BattleEffectDodge>, DEFENSE, HELP, "Dodge", "IDS_EFFECT_DODGE", Icon::Dodge,
     "IDS_EFFECT_DODGE_DESC2", "IDS_EFFECT_DODGE_SHORT_DESC2", ""},
    {Kind::DodgeFeedback, "", INSTANT, DEFENSE, HELP, "DodgeFeedback", "IDS_EFFECT_DODGE", Icon::Dodge, "", "", ""},
    {Kind::DotImmune, "dorim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_DoTIMMUNE", Icon::Immune, "", "", ""},
    {Kind::FailToBuff, "ftb", INSTANT, DEBUFF, HARM, "FailToBuff", "IDS_EFFECT_FAIL_TO_BUFF", Icon::None, "", "", ""},
    {Kind::FailToDebuff, "ftdb", INSTANT, DEFENSE, HELP, "FailToDebuff", "IDS_EFFECT_FAIL_TO_DEBUFF", Icon::Immune,
     "", "", ""},
    {Kind::FailedToApply, "fta", INSTANT, DEFENSE, HELP, "ResistanceFull", "", Icon::Immune, "", "", ""},
    {Kind::HealDebuffImmune, "hedeim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_HealDebuffIMMUNE",
     Icon::Immune, "", "", ""},
    {Kind::HealOnAttack, "hoatt", &Make<BattleEffectHealOnAttack>, BUFF, HELP, "HealOnAttack",
     "IDS_EFFECT_HEALONATTACK", Icon::None, "", "", ""},
    {Kind::HealingOverTime, "hot", &Make<BattleEffectHealingOverTime>, BUFF, HARM, "Heal", "IDS_EFFECT_HOT",
     Icon::Devour, "IDS_EFFECT_HOT_DESC", "", ""},
    {Kind::InstantResisted, "ires", INSTANT, DEFENSE, HELP, "Resistance", "IDS_RESISTED", Icon::Immune, "", "", ""},
    {Kind::Invisible, "invis", &Make<BattleEffectInvisible>, DEFENSE, HELP, "Invisibility", "IDS_EFFECT_INVISIBLE",
     Icon::Cloak, "IDS_EFFECT_INVISIBLE_DESC2", "IDS_EFFECT_INVISIBLE_SHORT_DESC2", ""},
    {Kind::LifeLeech, "lflch", &Make<BattleEffectLifeLeech>, BUFF, HELP, "LifeLeech", "IDS_EFFECT_LIFELEECH",
     Icon::None, "", "", ""},
    {Kind::Lockdown, "lkdn", DURATION, DEBUFF, HARM, "Lockdown", "IDS_EFFECT_LOCKDOWN2", Icon::UnableSwap,
     "IDS_EFFECT_LOCKDOWN_DESC2", "", ""},
    {Kind::Nullify, "nullify", INSTANT, BUFF, HARM, "Scrub", "IDS_EFFECT_NULLIFY", Icon::NullifyAll, "", "", ""},
    {Kind::OnOpponentEscape, "ooppe", DURATION, BUFF, HELP, "OnOpponentEscape", "IDS_ON_OPPONENT_ESCAPE", Icon::None,
     "", "", ""},
    {Kind::RemoveDebuffDamage, "redd", INSTANT, DEFENSE, HELP, "RemoveDebuffDamage", "IDS_EFFECT_CLEANSE_DR",
     Icon::CleanseSpecific, "", "", ""},
    {Kind::ReturnToHand, "reth", INSTANT, DEBUFF, HELP, "ReturnToHand", "IDS_EFFECT_RETURNTOHAND", Icon::None,
     "", "", ""},
    {Kind::Revenge, "", DURATION, BUFF, HELP, "Revenge", "IDS_EFFECT_REVENGE", Icon::Revenge,
     "IDS_EFFECT_REVENGE_DESC", "", ""},
    {Kind::Scrub, "scrub", INSTANT, BUFF, HARM, "Scrub", "IDS_EFFECT_NULLIFY", Icon::NullifyAll, "", "", ""},
    {Kind::Shield, "shel", &Make<BattleEffectShield>, DEFENSE, HELP, "Shield", "IDS_EFFECT_SHIELD", Icon::Shield,
     "IDS_EFFECT_SHIELD_DESC2", "IDS_EFFECT_SHIELD_SHORT_DESC2", ""},
    {Kind::SpeedReductionImmune, "spreim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_SpeedReductionIMMUNE",
     Icon::Immune, "", "", ""},
    {Kind::Stun, "stun", DURATION, DEBUFF, HARM, "Stun", "IDS_EFFECT_STUN", Icon::Stun, "IDS_EFFECT_STUN_DESC", "", ""},
    {Kind::StunImmune, "stim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_StunIMMUNE", Icon::Immune, "", "", ""},
    {Kind::SwapPrevention, "spre", DURATION, DEBUFF, HARM, "SwapPrevention", "IDS_EFFECT_SWAPPREVENTION2",
     Icon::SwapPrevented, "IDS_EFFECT_SWAPPREVENTION_DESC2", "", ""},
    {Kind::SwapPreventionImmune, "swprim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_SwapPreventionIMMUNE",
     Icon::Immune, "", "", ""},
    {Kind::Taunt, "taunt", ATTACKS, DEFENSE, HELP, "Taunt", "IDS_EFFECT_TAUNT", Icon::Taunt, "IDS_EFFECT_TAUNT_DESC",
     "", ""},
    {Kind::Vulnerable, "vuln", &Make<BattleEffectVulnerable>, DEBUFF, HARM, "Vulnerable", "IDS_EFFECT_VULNERABLE",
     Icon::Vulnerable, "IDS_EFFECT_VULNERABLE_DESC2", "IDS_EFFECT_VULNERABLE_SHORT_DESC2", ""},
    {Kind::VulnerableImmune, "vuim", DURATION, BUFF, HELP, "EffectImmune", "IDS_EFFECT_IMMVULN", Icon::Immune,
     "", "", ""},
    {Kind::Wounded, "woud", DURATION, DEBUFF, HARM, "Wounded", "IDS_EFFECT_WOUNDED", Icon::Wound, "", "", ""},
}};
// clang-format on

constexpr bool IsInOrder() {
  for (size_t i = 0; i < KINDS.size(); i++) {
    if (KINDS[i].Kind != static_cast<EffectKind>(i)) return false;
  }
  return true;
}
static_assert(IsInOrder());

}  // namespace

const EffectTraits& TraitsOf(EffectKind kind) { return KINDS.at(static_cast<size_t>(kind)); }

const EffectTraits* FindTraits(std::string_view code) {
  // A wound is sent as damage over time.
  if (code.empty() || code == TraitsOf(EffectKind::Wounded).Code) return nullptr;
  const auto found = std::find_if(KINDS.begin(), KINDS.end(),
                                  [&](const EffectTraits& traits) { return traits.Code == code; });
  return found == KINDS.end() ? nullptr : &*found;
}

}  // namespace Zal
