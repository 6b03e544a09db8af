/*
 * Implements the two kinds of tournament event, and builds the rule lists that ITournamentEvent
 * asks for. TournamentEvent starts from the rules of its linked record and adds the objects it
 * carries itself; TournamentEventV2 takes them all from its TournamentObject. Rules that are only
 * a flag or an enumerator in the settings become new objects at each call. For TournamentEventV2,
 * IsValid must have returned true before rules or rarities are requested, as those methods
 * dereference Tournament unchecked.
 */
#include "commands/tournaments/tournament_events.h"

#include <algorithm>

#include "base/liveops/glimra_types.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

const Orvex::GlimraType<TournamentEvent> BY_RECORD("5BAA8FD9-A230-4DD6-9EBB-8474F91EABBC");
const Orvex::GlimraType<TournamentEventV2> BY_FIELDS("F349C23D-F502-4554-91A7-1588C93F57F4");

template <class... Rule>
void AddThoseThatAreThere(ITournamentEvent::Rules& rules, const Ptr<Rule>&... added) {
  // An event need not carry each kind of rule, so null pointers are dropped here and callers get a
  // list without them. The rest keep the order of the arguments.
  const auto add = [&rules](const Ptr<ITournamentRuleData>& rule) {
    if (rule) rules.push_back(rule);
  };
  (add(added), ...);
}

}  // namespace

EnumerationNames NamesOf(HybridRules) {
  static constexpr auto NAMES = NumberedNames("norul", "hybfo", "hybon");
  return NAMES;
}

// --- The classic one

void TournamentEvent::Describe(Fields& fields) {
  DescribeCourse(fields);
  Settings.DescribeSettings(fields);
  fields("ai", Ai);
  fields("td", TournamentData);
  fields("tardd", TournamentAbilityRuleObject);
  fields("tatrdd", TournamentAttributeRuleObject);
  fields("tbtrd", TournamentBalanceTeamRuleObject);
  fields("tcrdd", TournamentCreaturesRuleObject);
}

auto TournamentEvent::GetRules() const -> Rules {
  const auto data = TournamentData.GetNoWarning();
  Rules rules;
  // Copies the list, so that what is added below doesn't end up in the shared record. If the
  // record can't be found, only the event's own rules remain.
  if (data) rules.assign(data->TournamentRules.begin(), data->TournamentRules.end());
  // Added when the flag is off, and only if the record's rules name at least one rarity.
  if (!Settings.RarityRestriction && !GetRaritiesAllowed().empty())
    rules.push_back(New<TournamentRarityRestrictionRuleData>());
  AddThoseThatAreThere(rules, TournamentCreaturesRuleObject, TournamentAbilityRuleObject,
                       TournamentAttributeRuleObject);
  if (Settings.IsSuddenDeath) rules.push_back(New<TournamentSuddenDeathRuleObject>());
  return rules;
}

auto TournamentEvent::GetTeamRules() const -> TeamRules {
  return TournamentBalanceTeamRuleObject ? TeamRules{TournamentBalanceTeamRuleObject} : TeamRules();
}

std::vector<DataLink<RarityStaticData>> TournamentEvent::GetRaritiesAllowed() const {
  std::vector<DataLink<RarityStaticData>> rarities;
  const auto data = TournamentData.GetNoWarning();
  // The conditional yields a temporary vector, which lives until the loop ends. Rules of other
  // types give null in the cast and are skipped; a rarity named by two rules appears twice.
  for (const auto& rule : data ? data->TournamentRules : std::vector<Ptr<TournamentRuleData>>()) {
    if (const auto allowed = rule.As<TournamentRarityRuleData>())
      std::ranges::copy(allowed->RaritiesAllowed, std::back_inserter(rarities));
  }
  return rarities;
}

// --- The one that carries everything

void TournamentObject::Describe(Fields& fields) {
  Settings.DescribeSettings(fields);
  fields("ai", Ai);
  fields("tardd", AbilityRule);
  fields("tatrdd", AttributeRule);
  fields("tbtrd", BalanceTeamRule);
  fields("tcfrd", ClassForbiddenRule);
  fields("tcord", ClassOnlyRule);
  fields("tcrdd", CreaturesRule);
  fields("trardd", RarityRule);
  fields("trhf", HybridRule);
}

bool TournamentObject::IsValid(const std::string& errorPrefix) const {
  // Invalid is also the default, so an event whose type was never given is refused.
  if (Settings.Type != TournamentType::Invalid) return true;
  LogWrapper::LogError(errorPrefix + " TournamentObject: Tournament type is invalid");
  return false;
}

void TournamentEventV2::Describe(Fields& fields) {
  DescribeCourse(fields);
  // Settings and rule objects lie nested under this key, whereas TournamentEvent has them on its
  // own level.
  fields("t", Tournament);
  fields("td", TournamentData);
}

bool TournamentEventV2::IsValid() const {
  const std::string prefix = "TournamentEventV2 \"" + TemporalName + "(" + TrackingId + ")\"";
  // Evaluated before the return so that the data are checked even when Tournament is missing or
  // invalid. Data may be absent; Tournament may not.
  const bool isDataValid = !TournamentData || TournamentData->IsValid(prefix);
  return Tournament && Tournament->IsValid(prefix) && isDataValid;
}

auto TournamentEventV2::GetRules() const -> Rules {
  const TournamentObject& from = *Tournament;
  Rules rules;
  AddThoseThatAreThere(rules, from.AbilityRule, from.AttributeRule, from.ClassForbiddenRule,
                       from.ClassOnlyRule, from.CreaturesRule);
  // HybridRule holds one value, so at most one of these two rules is added.
  if (from.HybridRule == HybridRules::HybridOnly) rules.push_back(New<TournamentHybridOnlyRuleData>());
  if (from.HybridRule == HybridRules::HybridForbidden)
    rules.push_back(New<TournamentHybridForbiddenRuleData>());
  AddThoseThatAreThere(rules, from.RarityRule);
  // Here the presence of the rarity rule is enough, even if it names no rarity; TournamentEvent
  // asks for at least one.
  if (from.RarityRule && !from.Settings.RarityRestriction)
    rules.push_back(New<TournamentRarityRestrictionRuleData>());
  if (from.Settings.IsSuddenDeath) rules.push_back(New<TournamentSuddenDeathRuleObject>());
  return rules;
}

auto TournamentEventV2::GetTeamRules() const -> TeamRules {
  return Tournament->BalanceTeamRule ? TeamRules{Tournament->BalanceTeamRule} : TeamRules();
}

std::vector<DataLink<RarityStaticData>> TournamentEventV2::GetRaritiesAllowed() const {
  return Tournament->RarityRule ? Tournament->RarityRule->Rule.RaritiesAllowed
                                : std::vector<DataLink<RarityStaticData>>();
}

}  // namespace Zal
