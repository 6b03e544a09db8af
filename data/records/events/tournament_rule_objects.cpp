/*
 * Judges whether creatures may enter a tournament, and words the rules for players and for
 * analytics. The ability and stat rules look at one creature at a time, while the balance rule
 * looks at a team: it turns its restrictions into a counter of free places, which the creatures
 * use up in team order. Describe binds the fields that all of this reads. The answers are worked
 * out anew at each call, so no state is kept between them.
 */
#include "data/records/events/tournament_rule_objects.h"

#include <algorithm>
#include <cmath>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

using Icons = TournamentRulesConfiguration;

// The short keys name the fields in the event's data, so a key that changes here must change
// there, too.
void TournamentAbilityRuleObject::Describe(Fields& fields) { fields("ali", AbilitiesExcluded); }
void TournamentAttributeRuleObject::Describe(Fields& fields) { fields("atl", AttributesRestricted); }
void TournamentBalanceTeamRuleObject::Describe(Fields& fields) { fields("btrl", BalanceTeamRestrictions); }

void AttributeRestrictionDataObject::Describe(Fields& fields) {
  fields("stp", StatType);
  fields("cop", ConstraintOperator);
  fields("stv", StatValue);
}

void BalanceTeamRestrictionDataObject::Describe(Fields& fields) {
  fields("rli", Rarity);
  fields("noc", NbOfCreaturesAllowed);
}

// --- Abilities

std::vector<DataLink<AbilityStaticData>> TournamentAbilityRuleObject::GetAbilityList() const {
  std::vector<DataLink<AbilityStaticData>> abilities;
  for (const auto& link : AbilitiesExcluded) {
    // A link that finds no record is skipped and so bans nothing.
    if (const auto restriction = link.GetNoWarning())
      abilities.insert(abilities.end(), restriction->Abilities.begin(), restriction->Abilities.end());
  }
  return abilities;
}

bool TournamentAbilityRuleObject::IsCreatureValid(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  // A creature without a species is refused. An empty list of abilities lets in all others, as
  // none_of is true for it.
  return species && std::ranges::none_of(GetAbilityList(), [&](const auto& ability) {
           return species->UsesAbility(ability.Guid, creature.GetMilestoneLevel());
         });
}

// Restrictions with the analytic names Stun and Heal give "Ability_Stun_Heal".
std::string TournamentAbilityRuleObject::AnalyticDetails() const {
  std::string details = AnalyticName();
  for (const auto& link : AbilitiesExcluded) {
    if (const auto restriction = link.GetNoWarning()) details += "_" + restriction->AnalyticName;
  }
  return details;
}

std::string TournamentAbilityRuleObject::Title() const {
  return Localize("IDS_TOURNRESTRIC_ABILITYBEHAVIOR_TITLE");
}
std::string TournamentAbilityRuleObject::Description() const {
  return Localize("IDS_TOURNRESTRIC_ABILITYBEHAVIOR_BAN_DESC");
}
std::string TournamentAbilityRuleObject::LongDescription() const {
  std::vector<std::string> names;
  for (const auto& link : AbilitiesExcluded) {
    if (const auto restriction = link.GetNoWarning())
      names.push_back(Localize(restriction->ShortDescription));
  }
  return Description() + Orvex::Join(names, ", ");
}
std::optional<AssetIdentifier> TournamentAbilityRuleObject::Icon() const {
  return Icons::IconOf(&Icons::AbilityRuleIcon);
}

// --- Stats

bool AttributeRestrictionDataObject::IsMetBy(const CreatureStaticData& species) const {
  const auto stats = species.GetAttribute(0);
  if (!stats) return false;
  // Armour and critical chance are fractions in the stats but whole percents in the limit, so 0.25
  // is compared as 25. A stat without a branch here counts as 0: it meets a Lower limit of 10 and
  // misses a GreaterOrEqual one.
  const float value = StatType == Stat::Speed            ? float(stats->Speed)
                      : StatType == Stat::Armor          ? stats->Defence * 100
                      : StatType == Stat::CriticalChance ? stats->CriticalHitChance * 100
                                                         : 0;
  const auto limit = static_cast<float>(StatValue);
  if (ConstraintOperator == Operator::Lower) return value < limit;
  // Scaling a fraction by 100 can end a hair below the limit, and EPSILON lets such a value still
  // count as equal. Operators other than Lower and GreaterOrEqual set no limit here, so the answer
  // is true for them.
  return ConstraintOperator != Operator::GreaterOrEqual || value > limit - StatConstraintData::EPSILON;
}

std::string AttributeRestrictionDataObject::GetText() const {
  const std::string stat = Localize(StatType == Stat::Speed   ? "IDS_SPEED_LOWCASE"
                                    : StatType == Stat::Armor ? "IDS_ARMOR_LOWCASE"
                                                              : "IDS_CRITICALHITCHANCE_LOWCASE");
  // The texts get the value first and the stat's name second, an order that their placeholders
  // depend on.
  if (ConstraintOperator == Operator::Lower) {
    return Localize(
        StatType == Stat::Speed ? "IDS_TOURNRESTRIC_STAT_LESS" : "IDS_TOURNRESTRIC_STAT_LESS_PERCENTAGE",
        {StatValue, stat});
  }
  return Localize(StatType == Stat::Speed ? "IDS_TOURNRESTRIC_STAT_GREATER_EQUAL"
                                          : "IDS_TOURNRESTRIC_STAT_GREATER_EQUAL_PERCENTAGE",
                  {StatValue, stat});
}

bool TournamentAttributeRuleObject::IsCreatureValid(const ICreature& creature) const {
  const auto species = creature.GetSpecies();
  return species && std::ranges::all_of(AttributesRestricted, [&species](const auto& restriction) {
           return restriction->IsMetBy(*species);
         });
}

std::string TournamentAttributeRuleObject::AnalyticDetails() const {
  // The numbers of the enums index both tables, so the names must stay in the order of the enums.
  // A limit of Speed, Lower and 100 gives "Attribute_Speed_Lower_100".
  static constexpr const char* STATS[] = {"Attack", "Health", "Speed", "Armor", "CriticalChance"};
  static constexpr const char* OPERATORS[] = {"Equal",          "NonEqual", "Greater",
                                              "GreaterOrEqual", "Lower",    "LowerOrEqual"};
  std::string details = AnalyticName();
  for (const auto& restriction : AttributesRestricted) {
    details += std::string("_") + STATS[size_t(restriction->StatType)] + "_" +
               OPERATORS[size_t(restriction->ConstraintOperator)] + "_" +
               std::to_string(restriction->StatValue);
  }
  return details;
}

std::string TournamentAttributeRuleObject::Title() const { return Localize("IDS_TOURNRESTRIC_STAT_TITLE"); }
std::string TournamentAttributeRuleObject::Description() const {
  return Localize("IDS_TOURNRESTRIC_STAT_DESC");
}
std::string TournamentAttributeRuleObject::LongDescription() const {
  std::string text = Description();
  for (const auto& restriction : AttributesRestricted) text += "\n" + restriction->GetText();
  return text;
}
std::optional<AssetIdentifier> TournamentAttributeRuleObject::Icon() const {
  return Icons::IconOf(&Icons::AttributeRuleIcon);
}

// --- Rarities in a team

namespace {

// A rarity without a record ranks as 0, below common with its 1.
int32_t PriorityOf(const std::string& rarity) {
  const auto record = DataLink<RarityStaticData>(rarity).GetNoWarning();
  return record ? record->OrderingPriority : 0;
}

}  // namespace

// Starts with the allowed number for each listed rarity. When a rarity is listed twice, the larger
// number stands: 2 and then 3 end as 3, and so do 3 and then 2.
auto TournamentBalanceTeamRuleObject::CreateCounter() const -> Counter {
  Counter counter;
  for (const auto& restriction : BalanceTeamRestrictions) {
    const int32_t allowed = restriction->NbOfCreaturesAllowed;
    if (counter.Add(restriction->Rarity.Guid, allowed)) continue;
    // Add has refused the rarity as already known, so the reference leads to the stored number and
    // can raise it in place.
    int32_t& known = counter[restriction->Rarity.Guid];
    if (allowed <= known) continue;
    LogWrapper::LogWarning("2 or more balance team restrictions use the same rarity!");
    known = allowed;
  }
  return counter;
}

// Callers ask first whether the counter contains the rarity, since an unlisted one has no limit.
// With one place for common and one for a higher rarity, the first common creature takes its own
// place, the second the higher one, and a third gets false.
bool TournamentBalanceTeamRuleObject::ReduceCounter(Counter& counter, const CreatureStaticData& species) {
  int32_t* place = &counter[species.RarityData.Guid];
  // The species' own rarity is full, so only a free place of a strictly higher priority will do.
  if (*place < 1) {
    place = nullptr;
    const int32_t priority = PriorityOf(species.RarityData.Guid);
    for (auto& [rarity, count] : counter) {
      if (count > 0 && PriorityOf(rarity) > priority) place = &count;
    }
  }
  if (place) --*place;
  return place;
}

std::vector<Ptr<ICreature>> TournamentBalanceTeamRuleObject::GetInvalidCreatures(
    const std::vector<Ptr<ICreature>>& creatures) const {
  Counter counter = CreateCounter();
  std::vector<Ptr<ICreature>> invalid;
  // The order matters: earlier creatures take the places, and those that find none left are
  // reported.
  for (const auto& creature : creatures) {
    const auto species = creature->GetSpecies();
    // A creature without a species, or of an unlisted rarity, passes without using a place.
    const bool isLimited = species && counter.Contains(species->RarityData.Guid);
    if (isLimited && !ReduceCounter(counter, *species)) invalid.push_back(creature);
  }
  return invalid;
}

std::vector<Ptr<CreatureStaticData>> TournamentBalanceTeamRuleObject::GetProhibitedCreatures(
    const std::vector<Ptr<CreatureStaticData>>& teamCreatures,
    const Ptr<CreatureStaticData>& selectedCreature,
    const std::vector<Ptr<CreatureStaticData>>& eligibleCreatures) const {
  Counter counter = CreateCounter();
  for (const auto& species : teamCreatures) {
    // The selected creature is left out, which frees its place for whoever replaces it.
    if (species != selectedCreature && counter.Contains(species->RarityData.Guid))
      ReduceCounter(counter, *species);
  }
  std::vector<Ptr<CreatureStaticData>> prohibited;
  for (const auto& species : eligibleCreatures) {
    // Each candidate is tried on a copy, because ReduceCounter uses up a place and the candidates
    // are alternatives, not a team.
    Counter left = counter;
    if (left.Contains(species->RarityData.Guid) && !ReduceCounter(left, *species))
      prohibited.push_back(species);
  }
  return prohibited;
}

std::string TournamentBalanceTeamRuleObject::AnalyticDetails() const {
  std::string details = AnalyticName();
  for (const auto& restriction : BalanceTeamRestrictions) {
    details += "_" + restriction->Rarity.GetOrDefault()->DevName + "_" +
               std::to_string(restriction->NbOfCreaturesAllowed);
  }
  return details;
}

std::string TournamentBalanceTeamRuleObject::Title() const {
  return Localize("IDS_TOURNRESTRIC_RARITY_TITLE");
}
std::string TournamentBalanceTeamRuleObject::LongDescription() const {
  std::vector<std::string> lines;
  for (const auto& restriction : BalanceTeamRestrictions) {
    const auto rarity = restriction->Rarity.GetOrDefault();
    const bool isCommon = rarity->OrderingPriority == COMMON_RARITY_PRIORITY;
    // The lowercase name has its own text, whose key is built from the rarity's: IDS_RARE would
    // become IDS_RARE_LOWERCASE.
    const std::string name = Localize(rarity->LocalizedName + "_LOWERCASE");
    lines.push_back(
        Localize(isCommon ? "IDS_TOURNRESTRIC_RARITY_ONLY_DESC" : "IDS_TOURNRESTRIC_RARITY_MAX_DESC",
                 {restriction->NbOfCreaturesAllowed, name}));
  }
  lines.push_back(Localize("IDS_TOURNRESTRIC_RARITY_OTHERS_DESC"));
  return Orvex::Join(lines, "\n");
}
std::optional<AssetIdentifier> TournamentBalanceTeamRuleObject::Icon() const {
  return Icons::IconOf(&Icons::BalanceTeamRuleIcon);
}

// --- Sudden death

std::string TournamentSuddenDeathRuleObject::Title() const {
  return Localize("IDS_TOURNRESTRIC_VICTORY_TITLE");
}
std::string TournamentSuddenDeathRuleObject::Description() const {
  return Localize("IDS_TOURNRESTRIC_VICTORY_DESC");
}
std::optional<AssetIdentifier> TournamentSuddenDeathRuleObject::Icon() const {
  return Icons::IconOf(&Icons::SuddenDeathRuleIcon);
}

}  // namespace Zal
