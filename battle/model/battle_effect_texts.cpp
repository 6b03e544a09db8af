// What players read and see of effects.
#include <array>
#include <cmath>

#include "base/values/text.h"
#include "battle/model/battle_effect.h"
#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "data/records/abilities/behavior_duration_data.h"

namespace Zal {

namespace {

constexpr std::string_view TURQUOISE = "6BDFFF";  // for counts
constexpr std::string_view YELLOW = "F5C587";     // for all other numbers

std::string Coloured(const std::string& text, std::string_view colour) {
  return "<#" + std::string(colour) + ">" + text + "</color>";
}
std::string Percent(float share) {
  return Coloured(WithDecimalSign(Orvex::FormatArgument(std::fabs(share * 100)).Text("F1")), YELLOW);
}
std::string Number(int32_t number) { return Coloured(std::to_string(number), YELLOW); }
std::string Count(int32_t count) { return Coloured(std::to_string(count), TURQUOISE); }

// Code is compared with what the server sent. Name goes into keys: as it stands into effect keys,
// in capitals into localisation ids, so a changed name needs changed keys as well.
struct RemovedKind {
  std::string_view Code;
  std::string_view Name;
};
// A kind that isn't listed, such as "stun", is shown with the general cleansing text and icon.
// Keep the size equal to the number of rows.
constexpr std::array<RemovedKind, 10> CLEANSED = {{{"dot", "DamageOverTime"},
                                                   {"datt", "DebuffAttack"},
                                                   {"dcrit", "DebuffCrit"},
                                                   {"dspd", "DebuffSpeed"},
                                                   {"vuln", "Vulnerable"},
                                                   {"lkdn", "Lockdown"},
                                                   {"spre", "SwapPrevention"},
                                                   {"darm", "DebuffArmor"},
                                                   {"dhea", "DebuffHeal"},
                                                   {"dze", "Daze"}}};
// Names can differ from the kind's own: "invis" becomes "Cloak", which gives "NullifyCloak" and
// "IDS_EFFECT_NULLIFY_CLOAK".
constexpr std::array<RemovedKind, 9> NULLIFIED = {{{"ddg", "Dodge"},
                                                   {"invis", "Cloak"},
                                                   {"taunt", "Taunt"},
                                                   {"batt", "BuffAttack"},
                                                   {"bcrit", "BuffCrit"},
                                                   {"bspd", "BuffSpeed"},
                                                   {"barm", "BuffArmor"},
                                                   {"bhea", "BuffHeal"},
                                                   {"chde", "CheatDeath"}}};

struct ResistedIcons {
  std::string_view Code;
  FloatingTextIcon Resisted;
  FloatingTextIcon Immune;
};
using Icon = FloatingTextIcon;
// The size must match the rows. A spare row would have an empty code, and an effect that names no
// second kind would then find it and get a meaningless icon instead of the general one.
constexpr std::array<ResistedIcons, 13> RESISTED = {
    {{"stun", Icon::StunResisted, Icon::StunImmune},
     {"spre", Icon::SwapPreventedResisted, Icon::SwapPreventedImmune},
     {"taunt", Icon::TauntResisted, Icon::TauntImmune},
     {"rend", Icon::RendResisted, Icon::RendImmune},
     {"dot", Icon::DOTResisted, Icon::DOTImmune},
     {"datt", Icon::DebuffAttackResisted, Icon::DebuffAttackImmune},
     {"dspd", Icon::DebuffSpeedResisted, Icon::DebuffSpeedImmune},
     {"dcrit", Icon::DebuffCritResisted, Icon::DebuffCritImmune},
     {"vuln", Icon::VulnerableResisted, Icon::VulnerableImmune},
     {"darm", Icon::DebuffArmorResisted, Icon::DebuffArmorImmune},
     {"dres", Icon::DebuffResistResisted, Icon::DebuffResistImmune},
     {"dhea", Icon::DebuffHealResisted, Icon::DebuffHealImmune},
     {"dze", Icon::DazeResisted, Icon::DazeImmune}}};

// Returns a pointer into the list itself, or null if no row has the code. The lists here are
// constants that last as long as the program, so the pointer may be kept; a temporary list would
// leave it dangling.
template <class List>
auto FindCode(const List& list, std::string_view code) {
  for (const auto& entry : list) {
    if (entry.Code == code) return &entry;
  }
  // With a return type of auto, both returns must have the same type, which a bare nullptr would
  // not.
  return static_cast<const typename List::value_type*>(nullptr);
}

// By AfflictionResistance.
constexpr std::array<std::string_view, 13> AFFLICTIONS = {"IDS_AFFLICTION_ALL_DESC",
                                                          "IDS_AFFLICTION_STUN_RESISTANCE_DESC",
                                                          "IDS_AFFLICTION_SWAP_RESISTANCE_DESC",
                                                          "IDS_AFFLICTION_REND_DESC",
                                                          "IDS_AFFLICTION_DOT_DESC",
                                                          "IDS_AFFLICTION_DISTRACTION_DESC",
                                                          "IDS_AFFLICTION_SPEED_REDUCTION_DESC",
                                                          "IDS_AFFLICTION_CRIT_DESC",
                                                          "IDS_AFFLICTION_TAUNT_DESC",
                                                          "IDS_AFFLICTION_VULNERABILITY_DESC",
                                                          "IDS_AFFLICTION_ARMOR_DEBUFF_DESC",
                                                          "IDS_AFFLICTION_HEAL_DEBUFF_DESC",
                                                          "IDS_AFFLICTION_DAZE_DESC"};

// The places of four creatures: two in front of two.
constexpr int32_t LAST_FRONT_PLACE = 1;

}  // namespace

// The two kinds keep the removed code in different fields: cleansing in SecondEffectType,
// nullifying in NullifyingEffectType. Every other kind gives an empty name, as does a code that
// isn't listed. The view points at constant text, so it doesn't depend on this object.
std::string_view BattleEffectInstant::RemovedName() const {
  const RemovedKind* kind = Is(EffectKind::Cleanse)   ? FindCode(CLEANSED, SecondEffectType)
                            : Is(EffectKind::Nullify) ? FindCode(NULLIFIED, NullifyingEffectType)
                                                      : nullptr;
  return kind ? kind->Name : "";
}

std::string BattleEffectInstant::GetEffectKey() const {
  if (Is(EffectKind::InstantResisted) && IsResisted) return "ResistanceFull";
  // Just nullifying has a key for each removed kind. A cleansing keeps its general key even where
  // its name and icon are specific.
  if (Is(EffectKind::Nullify) && !RemovedName().empty()) return "Nullify" + std::string(RemovedName());
  return BattleEffect::GetEffectKey();
}

std::string BattleEffectInstant::GetLocId() const {
  if (Is(EffectKind::InstantResisted) && IsResisted) return "IDS_IMMUNE";
  // The raw code goes into the id: "chde" gives "IDS_CHDE_FAILED_TO_APPLY", and no code gives
  // "IDS_ALL_FAILED_TO_APPLY".
  if (Is(EffectKind::FailedToApply))
    return "IDS_" + Orvex::ToUpper(SecondEffectType.empty() ? "all" : SecondEffectType) + "_FAILED_TO_APPLY";
  const std::string name = BattleEffect::GetLocId();
  // A cleansed "dze" adds "_DAZE" to the general id. Without a removed name the id stays as it is.
  return RemovedName().empty() ? name : name + "_" + Orvex::ToUpper(RemovedName());
}

FloatingTextIcon BattleEffectInstant::GetTextIconType() const {
  // These two codes have icons of their own; a failure of any other kind falls through to the
  // general icon at the end.
  if (Is(EffectKind::FailedToApply)) {
    if (SecondEffectType == "hot") return Icon::DevourImmune;
    if (SecondEffectType == "chde") return Icon::CheatDeathFailedToApply;
  }
  if (Is(EffectKind::InstantResisted)) {
    // One row serves both outcomes: IsResisted picks the immune icon, otherwise it is the resisted
    // one. An unlisted code falls through to the general icon.
    if (const ResistedIcons* icons = FindCode(RESISTED, SecondEffectType))
      return IsResisted ? icons->Immune : icons->Resisted;
  }
  // A name is found for cleansing and nullifying alone, so whatever isn't the first must be the
  // second.
  if (!RemovedName().empty()) return Is(EffectKind::Cleanse) ? Icon::CleanseSpecific : Icon::NullifySpecific;
  return BattleEffect::GetTextIconType();
}

StatusEffectPriority BattleEffectDuration::GetStatusEffectPriority() const {
  switch (Kind) {
    case EffectKind::Stun:
      return StatusEffectPriority::Stun;
    case EffectKind::Taunt:
      return StatusEffectPriority::Taunt;
    case EffectKind::Revenge:
      return StatusEffectPriority::Revenge;
    case EffectKind::SwapPrevention:
      return StatusEffectPriority::SwapPrevention;
    default:
      return StatusEffectPriority::Other;
  }
}

bool BattleEffectDuration::ShowLongestEffectOnly() const {
  return Is(EffectKind::Stun) || Is(EffectKind::SwapPrevention) || Is(EffectKind::Daze);
}

std::string BattleEffectDuration::GetDescriptionLocId() const {
  const std::string_view shortId = TraitsOf(Kind).ShortDescriptionId;
  // The short text needs both a class that asks for it and a kind that has one; if either is
  // lacking, the long text is used. Plain durations don't ask for it, attack counts do for a perk
  // or when no attacks are left.
  return HasShortDescription() && !shortId.empty() ? std::string(shortId)
                                                   : BattleEffect::GetDescriptionLocId();
}

std::string BattleEffectDuration::GetLocalizedDescription() const {
  // The id and the table are both virtual, so the derived class chooses the text as well as what
  // fills it. A place named in the text must have an entry of the same name in that class's table.
  const std::string description = GetDescriptionLocId();
  if (description.empty()) return GetLocalizedDuration();  // its name says all else
  return LocalizationLoader::ReplaceLocKeysWithData(Localize(description), CreateLookupTable());
}

std::string BattleEffectDuration::GetLocalizedDuration() const {
  // The turn in which such an effect ends isn't counted: 3 turns read as 2. Whatever falls below
  // 1, be it 1 less 1 or a plain 0, gets the text for this turn or, for a perk, the one for
  // brawls.
  const int32_t turns = Duration - (DurationHandlingIsEndOfNextTurn ? 1 : 0);
  if (turns >= 1) return Localize(Orvex::Format("IDS_EFFECT_DYNAMIC_TURN{0}", turns));
  return Localize(IsBrawlPerk ? "IDS_BRAWL_EFFECT_DURATION" : "IDS_EFFECT_DYNAMIC_THISTURN");
}

BattleEffectDuration::LookupTable BattleEffectDuration::CreateLookupTable() const {
  // The duration is virtual too, so an effect that ignores its turns fills this place with
  // nothing. Most derived tables start from this one and add their own places.
  return {{"turn_count", GetLocalizedDuration()}};
}

std::string BattleEffectDuration::GetTitleDetailedForBrawlPerk() const {
  // Places 0 and 1 are in front, 2 and 3 in the rear. A place that was not set is 0 and so counts
  // as front.
  return PlaceOfPerk > LAST_FRONT_PLACE ? "IDS_4V4_ROWPERK_REAR_TITLE" : "IDS_4V4_ROWPERK_FRONT_TITLE";
}

std::string BattleEffectDuration::GetDescriptionForBrawlPerk() const {
  return PlaceOfPerk > LAST_FRONT_PLACE ? "IDS_BACK_ROW" : "IDS_FRONT_ROW";
}

BattleEffectDuration::LookupTable BattleEffectDamageOverTime::CreateLookupTable() const {
  LookupTable table = BattleEffectDuration::CreateLookupTable();
  // The share and the amount are separate places, so a description can use either: 0.05 gives 5.0,
  // while the damage stays a whole number.
  table["dotpercent"] = Percent(PercentagePerTick);
  table["damageamount"] = Number(DamagePerTick);
  return table;
}

BattleEffectDuration::LookupTable BattleEffectHealingOverTime::CreateLookupTable() const {
  LookupTable table = BattleEffectDuration::CreateLookupTable();
  table["healingamount"] = Number(HealingPerTick);
  return table;
}

bool BattleEffectActivationCount::IsExpired() const {
  // Whichever limit runs out first ends the effect, unless that limit is ignored. With the turns
  // ignored and 2 activations left it goes on; at 0 activations it ends. With both ignored it
  // doesn't expire at all.
  return (Duration < 1 && !IgnoreDuration) || (ActivationCount < 1 && !IgnoreActivationCount);
}

std::string BattleEffectActivationCount::GetLocalizedDuration() const {
  // Empty rather than a count of turns that means nothing here. If such an effect has no
  // description either, its localised description is empty as well.
  return IgnoreDuration ? "" : BattleEffectDuration::GetLocalizedDuration();
}

std::string BattleEffectActivationCount::GetColoredActivationCount() const { return Count(ActivationCount); }
// The bare word without its number; the coloured count comes separately, so a caller has to put
// the two together.
std::string BattleEffectActivationCount::GetLocalizedActivationCount() const {
  return Localize("IDS_EFFECT_DYNAMIC_ACTIVATION");
}

BattleEffectDuration::LookupTable BattleEffectActivationCount::CreateLookupTable() const {
  LookupTable table = BattleEffectDuration::CreateLookupTable();
  table["activation_count"] = GetColoredActivationCount();
  return table;
}

std::string BattleEffectAttackCount::GetColoredAttackCount() const { return Count(AttackCount); }
std::string BattleEffectAttackCount::GetLocalizedAttackCount() const {
  return Localize("IDS_EFFECT_DYNAMIC_ATTACK");
}

BattleEffectDuration::LookupTable BattleEffectAttackCount::CreateLookupTable() const {
  LookupTable table = BattleEffectDuration::CreateLookupTable();
  // Set even when the count is 0. The short description is then preferred, where the kind has one.
  table["attackcount"] = GetColoredAttackCount();
  return table;
}

std::string BattleEffectBuffDebuff::GetColoredBuffDebuffPercentage() const {
  // One entry can stand for several equal buffs: 0.255 with a stack of 2 is shown as 51.0. The
  // stored percentage stays that of a single effect.
  return Percent(Percentage * StackedEffectCount);
}

BattleEffectDuration::LookupTable BattleEffectBuffDebuff::CreateLookupTable() const {
  LookupTable table = BattleEffectAttackCount::CreateLookupTable();
  // The place's name depends on the kind, "damagepercent" for an attack buff, so one class can
  // serve texts with different places. Being written last, it would replace an inherited entry of
  // the same name.
  table[std::string(TraitsOf(Kind).PercentPlace)] = GetColoredBuffDebuffPercentage();
  return table;
}

std::string BattleEffectResistanceBuffDebuff::GetDescriptionLocId() const {
  const size_t resistance = static_cast<size_t>(AffectedResistance);
  // A resistance buff has one text for all resistances, so it is answered before the resistance is
  // looked at.
  if (Is(EffectKind::BuffResistance)) return "IDS_EFFECT_INCREASERESISTANCE_DESC";
  // The value comes from the server and may be outside the list. A negative one turns into a huge
  // size_t and is caught here too. The empty id makes the localised description fall back to the
  // duration.
  if (resistance >= AFFLICTIONS.size()) return "";
  if (AffectedResistance == AfflictionResistance::All && IsBrawlPerk) return "IDS_AFFLICTION_ALL_DESC_SHORT";
  return std::string(AFFLICTIONS[resistance]);
}

std::string BattleEffectResistanceBuffDebuff::GetColoredBuffDebuffPercentage() const {
  // Uses UnitPercentage, the share meant for players, and not Percentage as the other buffs do.
  return Percent(UnitPercentage * StackedEffectCount);
}

BattleEffectDuration::LookupTable BattleEffectResistanceBuffDebuff::CreateLookupTable() const {
  // Built afresh instead of from the base's table: these texts call the duration
  // "afflictionduration", and there is no "turn_count" for them to use.
  return {{"resistpercent", GetColoredBuffDebuffPercentage()},
          {"afflictionduration", GetLocalizedDuration()},
          {"attackcount", GetColoredAttackCount()}};
}

std::string BattleEffectShield::GetLocId() const {
  // The name and the icon share this limit and must change together, or a full shield would be
  // named one way and drawn another. At 0.5 it is an ordinary shield, at 1 it is invincibility.
  return ShieldLevel >= 1 ? "IDS_EFFECT_INVINCIBLE" : BattleEffect::GetLocId();
}

FloatingTextIcon BattleEffectShield::GetTextIconType() const {
  return ShieldLevel >= 1 ? Icon::Invincibility : Icon::Shield;
}

BattleEffectDuration::LookupTable BattleEffectShield::CreateLookupTable() const {
  LookupTable table = BattleEffectAttackCount::CreateLookupTable();
  table["shieldpercent"] = Percent(ShieldLevel);
  return table;
}

BattleEffectDuration::LookupTable BattleEffectDodge::CreateLookupTable() const {
  LookupTable table = BattleEffectAttackCount::CreateLookupTable();
  // The chance to dodge and the damage taken off are independent shares, each with its own place.
  table["chancepercent"] = Percent(PercentageChanceToDodge);
  table["mitigationpercent"] = Percent(PercentageDamageReduction);
  return table;
}

BattleEffectDuration::LookupTable BattleEffectInvisible::CreateLookupTable() const {
  LookupTable table = BattleEffectDodge::CreateLookupTable();
  // The same place that damage over time fills with a whole number holds a percentage here: a
  // multiplier of 1.5 reads 150.0. The dodge's places are kept, since an invisible creature's text
  // may name them too.
  table["damageamount"] = Percent(DamageMultiplier);
  return table;
}

BattleEffectDuration::LookupTable BattleEffectVulnerable::CreateLookupTable() const {
  LookupTable table = BattleEffectAttackCount::CreateLookupTable();
  // Shown without a sign like the other shares, so 0.2 reads 20.0.
  table["vulnerablepercent"] = Percent(DamageVulnerability);
  return table;
}

}  // namespace Zal
