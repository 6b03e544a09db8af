/*
 * Describes the battle requirements by their data keys and collects the texts that fill the places
 * in an objective's wording. Each GetDynamicSubstrings turns its amount and filters into small
 * lists, which Join lays end to end. Each Describe names the type's own fields and then calls that
 * of its base, so the match filters are reached through every one of them.
 */
#include "data/records/map/battle_objectives.h"

#include <algorithm>

#include "data/records/achievements/counted_requirement.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/match_filters.h"
#include "engine/core/contains.h"

namespace Zal {
namespace {

using Texts = std::vector<std::string>;

// Missing filters say nothing.
template <class Filters>
Texts WordsOf(const Ptr<Filters>& filters) {
  // Null becomes an empty list, so callers can pass on any filter without testing it.
  return filters ? filters->GetDynamicSubstrings() : Texts();
}
// Chosen over the template for ability filters, since an exact match that isn't a template wins.
// These have a wording of their own for special objectives.
Texts WordsOf(const Ptr<AbilityFilterList>& filters) {
  return filters ? filters->GetDynamicSubstringsForSpecialObjectives() : Texts();
}

Texts Join(std::initializer_list<Texts> parts) {
  Texts all;
  // An empty part leaves no gap, so what follows moves forward. The order of the parts given by
  // each caller is thus the order of the places in the text.
  for (const Texts& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}

}  // namespace

bool BattleRequirement::IsValid() const {
  // Needs at least one filter on the match's result that lists a win. Other results may stand
  // beside it in the list, and other kinds of filters are ignored. Null match filters give false.
  return MatchFilters && std::ranges::any_of(MatchFilters->Filters, [](const Ptr<MatchFilter>& filter) {
           const auto result = filter.As<MatchResultFilter>();
           return result && Engine::Contains(result->DesiredResultList, MatchResult::Win);
         });
}

void BattleRequirement::Describe(Fields& fields) { fields("mfl", MatchFilters); }

void CountedBattleRequirement::Describe(Fields& fields) {
  fields("tgam", TargetAmount);
  // Types with an amount must call this Describe rather than BattleRequirement's, or their amount
  // would be left out.
  BattleRequirement::Describe(fields);
}

void DamageTakenDuringBattleRequirement::Describe(Fields& fields) {
  fields("mdta", MaxDamageTakenAmount);
  fields("ucf", UsedCreatureFilters);
  fields("acf", AffectedCreatureFilters);
  fields("af", AbilityFilters);
  BattleRequirement::Describe(fields);
}
Texts DamageTakenDuringBattleRequirement::GetDynamicSubstrings() const {
  // The ability comes before the creatures, although the fields are declared the other way round;
  // the texts rely on this order.
  return Join({IfAboveOne(MaxDamageTakenAmount), WordsOf(MatchFilters), WordsOf(AbilityFilters),
               WordsOf(UsedCreatureFilters), WordsOf(AffectedCreatureFilters)});
}

void DinoLostDuringBattleRequirement::Describe(Fields& fields) {
  fields("mdla", MaxDinoLostAmount);
  fields("cf", CreatureFilters);
  BattleRequirement::Describe(fields);
}
// One creature is an amount here, since none is the rule.
Texts DinoLostDuringBattleRequirement::GetDynamicSubstrings() const {
  // A maximum of 2 puts "2" in the first place. With 0 the words of the match move there instead,
  // so the objective's text must suit the case.
  const Texts amount = MaxDinoLostAmount > 0 ? Texts{std::to_string(MaxDinoLostAmount)} : Texts();
  return Join({amount, WordsOf(MatchFilters), WordsOf(CreatureFilters)});
}

void UseOnlySpecificCreaturesRequirement::Describe(Fields& fields) {
  fields("ucf", UsedCreatureFilters);
  BattleRequirement::Describe(fields);
}
Texts UseOnlySpecificCreaturesRequirement::GetDynamicSubstrings() const {
  // There is no number here, so the words of the match come first.
  return Join({WordsOf(MatchFilters), WordsOf(UsedCreatureFilters)});
}

void DealDamageDuringBattleRequirement::Describe(Fields& fields) {
  fields("ucf", UsedCreatureFilters);
  fields("acf", AffectedCreatureFilters);
  fields("af", AbilityFilters);
  CountedBattleRequirement::Describe(fields);
}
Texts DealDamageDuringBattleRequirement::GetDynamicSubstrings() const {
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(AbilityFilters),
               WordsOf(UsedCreatureFilters), WordsOf(AffectedCreatureFilters)});
}

void HasCreatureOfLevelInTeamRequirement::Describe(Fields& fields) {
  fields("tgl", TargetLevel);
  fields("ucf", UsedCreatureFilters);
  fields("max", IsMaxLevel);
  CountedBattleRequirement::Describe(fields);
}
Texts HasCreatureOfLevelInTeamRequirement::GetDynamicSubstrings() const {
  return Join({IfAboveOne(TargetAmount),
               {std::to_string(TargetLevel)},
               WordsOf(MatchFilters),
               WordsOf(UsedCreatureFilters)});
}

void HasCreaturesInTeamRequirement::Describe(Fields& fields) {
  fields("ucf", UsedCreatureFilters);
  CountedBattleRequirement::Describe(fields);
}
Texts HasCreaturesInTeamRequirement::GetDynamicSubstrings() const {
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(UsedCreatureFilters)});
}

void UseAbilityDuringBattleRequirement::Describe(Fields& fields) {
  fields("ucf", UsedCreatureFilters);
  // The affected creatures have the key "dcf" here, while the requirements about damage use "acf".
  fields("dcf", AffectedCreatureFilters);
  fields("ifb", ShouldBeFinalBlow);
  fields("af", AbilityFilters);
  CountedBattleRequirement::Describe(fields);
}
Texts UseAbilityDuringBattleRequirement::GetDynamicSubstrings() const {
  // ShouldBeFinalBlow adds nothing to the list, so only the objective's own text can tell the
  // player of it.
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(AbilityFilters),
               WordsOf(UsedCreatureFilters), WordsOf(AffectedCreatureFilters)});
}

void UseExactNumberOfCreatureRequirement::Describe(Fields& fields) {
  // The key is "cf", as for lost creatures, not the "ucf" of most creature filters here.
  fields("cf", CreatureFilters);
  CountedBattleRequirement::Describe(fields);
}
Texts UseExactNumberOfCreatureRequirement::GetDynamicSubstrings() const {
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(CreatureFilters)});
}

void UseOnlyCreatureOfLevelRequirement::Describe(Fields& fields) {
  fields("ucf", UsedCreatureFilters);
  fields("max", IsMaxAmount);
  CountedBattleRequirement::Describe(fields);
}
Texts UseOnlyCreatureOfLevelRequirement::GetDynamicSubstrings() const {
  // The amount is a level in this type, yet it takes the same first place as the counts elsewhere.
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(UsedCreatureFilters)});
}

void UseSwapDuringBattleRequirement::Describe(Fields& fields) {
  fields("fcf", FromCreatureFilters);
  fields("tcf", ToCreatureFilters);
  CountedBattleRequirement::Describe(fields);
}
Texts UseSwapDuringBattleRequirement::GetDynamicSubstrings() const {
  // The creature that leaves comes before the one that enters; exchanging them would turn the
  // sentence round.
  return Join({IfAboveOne(TargetAmount), WordsOf(MatchFilters), WordsOf(FromCreatureFilters),
               WordsOf(ToCreatureFilters)});
}

}  // namespace Zal
