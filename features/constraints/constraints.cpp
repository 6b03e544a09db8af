#include "features/constraints/constraints.h"

#include <algorithm>
#include <cmath>

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

using Orvex::Join;
using enum ConstraintBaseData::ConstraintOperatorEnum;

namespace {

bool Compare(int32_t own, int32_t asked, ConstraintOperator op) {
  switch (op) {
    case Equal:
      return own == asked;
    case NonEqual:
      return own != asked;
    case Greater:
      return own > asked;
    case GreaterOrEqual:
      return own >= asked;
    case Lower:
      return own < asked;
    case LowerOrEqual:
      return own <= asked;
  }
  return true;
}

// Measured values are equal when they are close.
bool Compare(float own, float asked, ConstraintOperator op, float epsilon) {
  const float difference = own - asked;
  return Compare(std::abs(difference) <= epsilon ? 0 : difference < 0 ? -1 : 1, 0, op);
}

// A sentence with the name of what is measured, and the value.
std::string Word(ConstraintOperator op, std::string_view nameKey, const Orvex::FormatArgument& value) {
  static constexpr std::string_view KEYS[] = {"IDS_RR_EQUAL",       "IDS_RR_NOT_EQUAL", "IDS_RR_ABOVE",
                                              "IDS_RR_ABOVE_EQUAL", "IDS_RR_BELOW",     "IDS_RR_BELOW_EQUAL"};
  const auto index = static_cast<size_t>(op);
  return index < std::size(KEYS) ? Localize(KEYS[index], {Localize(nameKey), value}) : "";
}

std::string Percent(float fraction) { return InPercent(fraction * 100); }

template <class Link>
std::vector<std::string> GuidsOf(const std::vector<Link>& links) {
  std::vector<std::string> guids;
  for (const Link& link : links) guids.push_back(link.Guid);
  return guids;
}

bool HasGap(const auto& links) {
  return std::ranges::any_of(links, [](const Link& link) { return link.IsEmpty(); });
}

bool Report(const std::string& problem) {
  LogWrapper::LogError(problem);
  return false;
}

}  // namespace

// Abilities

std::vector<std::string> AbilityConstraint::GetAbilityRestrictionGuids() const { return GuidsOf(Abilities); }

bool AbilityConstraint::IsValid(const std::string& errorPrefix) const {
  return !HasGap(Abilities) ||
         Report(errorPrefix + " AbilityConstraintObject: NULL ability found inside list of abilities.");
}

bool AbilityConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  if (!species) return false;
  const int32_t milestone = creature.GetMilestoneLevel();
  const auto* const own = dynamic_cast<const Creature*>(&creature);
  auto items = CreaturePrestigeHelper::GetAbilities(*species, 0, milestone, creature.GetPrestigeLevel(),
                                                    own ? own->PrestigeAbilitySwapIndex : 0);
  items.push_back(species->GetAbilityResponseData(0, milestone));
  items.push_back(species->GetAbilityOnOpponentEscapeData(0, milestone));
  items.push_back(species->GetSwapInAbilityData(0, milestone));
  return std::ranges::any_of(items, [this](const Ptr<AbilityItem>& item) {
    return item && !item->Ability.IsEmpty() && Engine::Contains(Abilities, item->Ability.Guid, &Link::Guid);
  });
}

std::string AbilityConstraint::GetConstraintTextLocalizedKey() const {
  return Description.empty() ? "" : Localize(Description);
}

// Classes

std::vector<std::string> ClassConstraint::GetClassNames() const {
  std::vector<std::string> names;
  for (const auto& link : Classes) {
    if (const auto creatureClass = link.GetNoWarning()) names.push_back(creatureClass->DevName);
  }
  return names;
}

bool ClassConstraint::IsValid(const std::string&) const { return true; }

bool ClassConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  if (!species) return false;
  const auto own = species->CreatureClass();
  const bool isOfOne = std::ranges::any_of(Classes, [&own](const DataLink<CreatureClass>& link) {
    const auto asked = link.GetNoWarning();
    return asked && own->HasAllElements(asked->Elements);
  });
  return isOfOne == (Operator != NonEqual);
}

std::string ClassConstraint::GetConstraintTextLocalizedKey() const {
  std::vector<std::string> names;
  for (const auto& link : Classes) {
    const auto creatureClass = link.GetNoWarning();
    if (!creatureClass) continue;
    const std::string name = Localize(creatureClass->NameLocId);
    const std::string first = Orvex::Utf16Prefix(name, 1);
    names.push_back(Orvex::ToUpper(first) + Orvex::ToLower(name.substr(first.size())));
  }
  const char* const key = Operator == NonEqual ? "IDS_CLASS_RULES_FORBIDDEN_DESC" : "IDS_CLASS_RULES_DESC";
  return Localize(key) + " " + Join(names, ", ");
}

// Levels

bool LevelConstraint::IsValid(const std::string& errorPrefix) const {
  if (Operator == Greater && Level >= 30)
    return Report(errorPrefix + " LevelConstraintObject: Creature level cannot be greater than 30");
  if (Operator == Lower && Level <= 1)
    return Report(errorPrefix + " LevelConstraintObject: Creature level cannot be less than 1");
  return true;
}

bool LevelConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  return Compare(creature.GetLevel(), Level, Operator);
}

std::string LevelConstraint::GetConstraintTextLocalizedKey() const {
  return Word(Operator, "IDS_LEVEL_LOWERCASE", Level);
}

// Rarities

std::vector<Ptr<RarityStaticData>> RarityConstraint::GetRarityValues() const {
  std::vector<Ptr<RarityStaticData>> rarities;
  for (const auto& link : Rarities) {
    if (const auto rarity = link.GetNoWarning()) rarities.push_back(rarity);
  }
  return rarities;
}

std::vector<int32_t> RarityConstraint::GetRaritiesAsIntegers() const {
  std::vector<int32_t> values;
  for (const auto& rarity : GetRarityValues()) values.push_back(rarity->OrderingPriority);
  if (values.size() < 2 || Operator == Equal || Operator == NonEqual) return values;
  const auto [lowest, highest] = std::ranges::minmax(values);
  return {Operator == Greater || Operator == GreaterOrEqual ? lowest : highest};
}

bool RarityConstraint::IsValid(const std::string& errorPrefix) const {
  if (HasGap(Rarities))
    return Report(errorPrefix + " RarityConstraintObject: NULL rarity found inside list of rarities.");
  const auto warn = [&errorPrefix](const char* kind, const char* one) {
    LogWrapper::LogError(Orvex::Format(
        "{0}RarityConstraintObject should not contain a rarity constraint that's {1} or {1} or equal and a list "
        "of rarities at the same time. Only the {2} rarity from the list will be used.",
        errorPrefix, kind, one));
  };
  if (Rarities.size() < 2 || Operator == Equal || Operator == NonEqual) return true;
  if (Operator == Greater || Operator == GreaterOrEqual) {
    warn("greater", "lowest");
  } else {
    warn("lower", "highest");
  }
  return true;
}

bool RarityConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  if (!species) return false;
  const std::vector<int32_t> values = GetRaritiesAsIntegers();
  const int32_t own = species->Rarity()->OrderingPriority;
  if (values.empty()) return true;
  if (Operator == Equal || Operator == NonEqual) return Engine::Contains(values, own) == (Operator == Equal);
  return Compare(own, values.front(), Operator);
}

std::string RarityConstraint::GetConstraintTextLocalizedKey() const {
  const auto key = [this] {
    switch (Operator) {
      case NonEqual:
        return "IDS_RARITY_FORBIDDEN_RULES_DESC";
      case Greater:
        return "IDS_RARITY_RULES_HIGHER_DESC";
      case GreaterOrEqual:
        return "IDS_RARITY_RULES_HIGHER_EQUAL_DESC";
      case Lower:
        return "IDS_RARITY_RULES_LOWER_DESC";
      case LowerOrEqual:
        return "IDS_RARITY_RULES_LOWER_EQUAL_DESC";
      default:
        return "IDS_RARITY_RULES_DESC";
    }
  };
  std::vector<std::string> names;
  for (const auto& rarity : GetRarityValues()) names.push_back(Localize(rarity->LocalizedName));
  return Localize(key()) + " " + Join(names, ", ");
}

// Resistances

namespace {

using Attributes = CreatureAttributesData;

// Where the resistance stands in the attributes, how prestige calls it, and how players do. Some have no place there,
// and some no name.
struct ResistanceKind {
  float Attributes::* Own;
  std::string_view Prestige;
  std::string_view NameKey;
};
constexpr ResistanceKind RESISTANCES[] = {
    {&Attributes::ResistanceStun, Attributes::STUN, "IDS_RR_RESISTANCE_STUN"},
    {&Attributes::ResistanceSwapPrevention, Attributes::SWAP_PREVENTION, "IDS_RR_RESISTANCE_SWAPPREVENTION"},
    {&Attributes::ResistanceRend, Attributes::REND, "IDS_RR_RESISTANCE_REND"},
    {&Attributes::ResistanceDOT, Attributes::DOT, "IDS_RR_RESISTANCE_DOT"},
    {&Attributes::ResistanceDistraction, Attributes::DISTRACTION, "IDS_RR_RESISTANCE_REDUCE_DAMAGE"},
    {&Attributes::ResistanceDeceleration, Attributes::SPEED_DEBUFF, "IDS_RR_RESISTANCE_SPEED_DECREASE"},
    {&Attributes::ResistanceCrit, Attributes::CRIT_DEBUFF, "IDS_RR_RESISTANCE_CRIT_REDUCTION"},
    {&Attributes::ResistanceTaunt, Attributes::TAUNT, "IDS_RR_RESISTANCE_TAUNT"},
    {&Attributes::ResistanceVulnerability, Attributes::VULNERABILITY, "IDS_RR_RESISTANCE_VULNERABLE"},
    {&Attributes::ResistanceArmor, Attributes::ARMOR_DEBUFF, "IDS_RESISTANCE_ARMORDEBUFF"},
    {nullptr, "", ""},
    {&Attributes::ResistanceHealDebuff, Attributes::HEAL_DEBUFF, ""},
    {&Attributes::ResistanceDaze, Attributes::DAZE, ""}};

const ResistanceKind& KindOf(ResistanceConstraint::ResistanceType type) {
  return RESISTANCES[static_cast<size_t>(type)];
}

}  // namespace

bool ResistanceConstraint::IsValid(const std::string&) const { return true; }

bool ResistanceConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  const auto attributes = species ? species->GetAttribute(0) : nullptr;
  if (!attributes) return false;
  const ResistanceKind& kind = KindOf(Type);
  const float own =
      kind.Own ? (*attributes).*kind.Own + CreaturePrestigeHelper::GetBonusResistancePercentageByType(
                                               *species, creature.GetPrestigeLevel(), kind.Prestige)
               : 0;
  return Compare(own, GetResistanceValue(), Operator, ResistanceConstraintData::EPSILON);
}

std::string ResistanceConstraint::GetConstraintTextLocalizedKey() const {
  return Word(Operator, KindOf(Type).NameKey, Percent(GetResistanceValue()));
}

// Stats

bool StatConstraint::IsValid(const std::string&) const { return true; }

std::optional<float> StatConstraint::ValueOf(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  if (!species) return std::nullopt;
  if (UseStatBoostToValidate) {
    const Stats stats = CreatureHelper::CalculateStats(creature);
    const float values[] = {stats.AttackStat.Attack, stats.HealthStat.Total, stats.SpeedStat.Speed,
                            stats.Defense, stats.CriticalChance};
    return values[static_cast<size_t>(Type)];
  }
  const auto attributes = species->GetAttribute(0);
  const LabEvolutionTable* const level = species->Rarity()->GetEvoTable(creature.GetLevel());
  if (!attributes || !level) return std::nullopt;
  const float power = level->PowerCoef / 100;
  const float values[] = {power * static_cast<float>(attributes->MinAttackPower),
                          power * static_cast<float>(species->GetTotalHp()),
                          static_cast<float>(attributes->Speed), attributes->Defence,
                          attributes->CriticalHitChance};
  return values[static_cast<size_t>(Type)];
}

bool StatConstraint::IsCreatureValidForConstraint(const ICreature& creature) const {
  const std::optional<float> own = ValueOf(creature);
  return own && Compare(*own, GetStatValue(), Operator, StatConstraintData::EPSILON);
}

std::string StatConstraint::GetConstraintTextLocalizedKey() const {
  static constexpr std::string_view BOOSTED[] = {"IDS_ATTACK_POWER", "IDS_HEALTH", "IDS_HIT_SPEED",
                                                 "IDS_EFFECT_THICKSKIN", "IDS_CRITICAL_CHANCE"};
  static constexpr std::string_view BASE[] = {"IDS_RR_STAT_DAMAGE", "IDS_RR_STAT_HEALTH", "IDS_RR_STAT_SPEED",
                                              "IDS_EFFECT_THICKSKIN", "IDS_CRITICAL_CHANCE"};
  const std::string_view name = (UseStatBoostToValidate ? BOOSTED : BASE)[static_cast<size_t>(Type)];
  const bool isFraction = Type == StatType::Armor || Type == StatType::CriticalChance;
  return isFraction ? Word(Operator, name, Percent(GetStatValue())) : Word(Operator, name, GetStatValue());
}

// All of them

namespace {

Ptr<IConstraint> Make(const AbilityConstraintData& data) {
  const auto abilities = data.AbilityRestriction.GetNoWarning();
  if (!abilities) return nullptr;
  const auto constraint = New<AbilityConstraint>();
  constraint->Description = abilities->Description;
  constraint->Abilities = abilities->Abilities;
  return constraint;
}

Ptr<IConstraint> Make(const ClassConstraintData& data) {
  const auto constraint = New<ClassConstraint>();
  constraint->Classes = data.ClassRestriction;
  constraint->Operator = data.ConstraintOperator;
  return constraint;
}

Ptr<IConstraint> Make(const LevelConstraintData& data) {
  const auto constraint = New<LevelConstraint>();
  constraint->Level = data.LevelValue;
  constraint->Operator = data.ConstraintOperator;
  return constraint;
}

Ptr<IConstraint> Make(const RarityConstraintData& data) {
  const auto constraint = New<RarityConstraint>();
  constraint->Rarities = data.RarityValues;
  constraint->Operator = data.ConstraintOperator;
  return constraint;
}

Ptr<IConstraint> Make(const ResistanceConstraintData& data) {
  const auto constraint = New<ResistanceConstraint>();
  constraint->Type = data.ResistanceType;
  constraint->Value = data.ResistanceValue;
  constraint->Operator = data.ConstraintOperator;
  return constraint;
}

Ptr<IConstraint> Make(const StatConstraintData& data) {
  const auto constraint = New<StatConstraint>();
  constraint->Type = data.StatType;
  constraint->UseStatBoostToValidate = data.UseStatBoostToValidate;
  constraint->Value = data.StatValue;
  constraint->Operator = data.ConstraintOperator;
  return constraint;
}

template <class... Kinds>
Ptr<IConstraint> MakeOneOf(const Ptr<ConstraintBaseData>& data) {
  Ptr<IConstraint> constraint;
  const auto tryKind = [&]<class Kind>(std::type_identity<Kind>) {
    if (const auto known = data.As<Kind>()) constraint = Make(*known);
    return bool(constraint);
  };
  (tryKind(std::type_identity<Kinds>()) || ...);
  return constraint;
}

// Order and repetitions are no matter.
bool AreListsIdentical(const std::vector<std::string>& a, const std::vector<std::string>& b) {
  const auto holds = [](const auto& all, const auto& part) {
    return std::ranges::all_of(part, [&all](const std::string& each) { return Engine::Contains(all, each); });
  };
  return holds(a, b) && holds(b, a);
}

bool AreAlike(float a, float b) {
  constexpr float TINY = 8 * std::numeric_limits<float>::denorm_min();
  return std::abs(a - b) < std::max(0.000001f * std::max(std::abs(a), std::abs(b)), TINY);
}

bool AreSame(const AbilityConstraint& a, const AbilityConstraint& b) {
  return AreListsIdentical(a.GetAbilityRestrictionGuids(), b.GetAbilityRestrictionGuids());
}
bool AreSame(const ClassConstraint& a, const ClassConstraint& b) {
  return AreListsIdentical(a.GetClassNames(), b.GetClassNames());
}
bool AreSame(const LevelConstraint& a, const LevelConstraint& b) {
  return a.Level == b.Level && a.Operator == b.Operator;
}
bool AreSame(const RarityConstraint& a, const RarityConstraint& b) {
  return a.Operator == b.Operator && AreListsIdentical(GuidsOf(a.Rarities), GuidsOf(b.Rarities));
}
bool AreSame(const ResistanceConstraint& a, const ResistanceConstraint& b) {
  return a.Type == b.Type && a.Operator == b.Operator &&
         AreAlike(a.GetResistanceValue(), b.GetResistanceValue());
}
bool AreSame(const StatConstraint& a, const StatConstraint& b) {
  return a.Type == b.Type && a.Operator == b.Operator &&
         a.UseStatBoostToValidate == b.UseStatBoostToValidate && AreAlike(a.GetStatValue(), b.GetStatValue());
}

template <class Kind>
bool AreBoth(const Ptr<IConstraint>& a, const Ptr<IConstraint>& b) {
  const auto first = a.As<Kind>(), second = b.As<Kind>();
  return first && second && AreSame(*first, *second);
}

}  // namespace

Ptr<IConstraint> ConstraintHelper::MakeConstraint(const Ptr<ConstraintBaseData>& data) {
  return MakeOneOf<AbilityConstraintData, ClassConstraintData, LevelConstraintData, RarityConstraintData,
                   ResistanceConstraintData, StatConstraintData>(data);
}

bool ConstraintHelper::DoesConstraintExistInList(const Ptr<IConstraint>& constraint,
                                                 const std::vector<Ptr<IConstraint>>& list) {
  return std::ranges::any_of(list, [&constraint](const Ptr<IConstraint>& other) {
    return AreBoth<AbilityConstraint>(constraint, other) || AreBoth<ClassConstraint>(constraint, other) ||
           AreBoth<LevelConstraint>(constraint, other) || AreBoth<RarityConstraint>(constraint, other) ||
           AreBoth<ResistanceConstraint>(constraint, other) || AreBoth<StatConstraint>(constraint, other);
  });
}

std::optional<int32_t> ConstraintHelper::GetHighestMilestoneCreatureLevelAllowed(
    const std::vector<Ptr<IConstraint>>& constraints) {
  auto allowed = DataManager::Instance().GetAllRarityDataOrdered();
  bool areSomeForbidden = false;
  for (const auto& constraint : constraints) {
    const auto rarities = constraint.As<RarityConstraint>();
    if (!rarities || (rarities->Operator != Equal && rarities->Operator != NonEqual)) continue;
    areSomeForbidden = true;
    const auto named = rarities->GetRarityValues();
    std::erase_if(allowed, [&](const auto& rarity) {
      return Engine::Contains(named, rarity) != (rarities->Operator == Equal);
    });
  }
  if (!areSomeForbidden || allowed.empty()) return std::nullopt;
  return allowed.back()->BaseMilestoneCreatureLevel;
}

std::string ConstraintHelper::GetNoRestrictionsLocalized() { return Localize("IDS_NO_RESTRICTION"); }

}  // namespace Zal
