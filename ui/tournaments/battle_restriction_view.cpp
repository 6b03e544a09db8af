#include "ui/tournaments/battle_restriction_view.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/events/tournament_creatures_rule_object.h"

namespace Zal {

namespace {

constexpr const char *MET = "✓ ", *BROKEN = "<color=#FF7A6B>✗ ", *END = "</color>";

// With its icon, where the rule has one.
std::string TitleOf(const BattleRestrictionView::Rule& rule) {
  const auto icon = rule->Icon();
  return (icon ? "<sprite=" + icon->NameWithinBundle() + "> " : "") + rule->Title();
}

std::string DetailsOf(const BattleRestrictionView::Rule& rule) {
  std::string text = "<color=#F8D048>" + TitleOf(rule) + "</color>\n" + rule->LongDescription();
  const auto creatures = rule.As<TournamentCreaturesRuleObject>();
  if (creatures && !creatures->HideCreatureList)
    text += "\n" + Orvex::Join(creatures->CreaturesNameList(), ", ");
  return text;
}

}  // namespace

void BattleRestrictionView::Describe(Engine::Fields& fields) {
  fields("_lines", _lines, Engine::OnSameObject{});
}

void BattleRestrictionView::SetupShortView(const std::vector<Rule>& rules,
                                           const std::function<bool(const Rule&)>& isMet) {
  std::vector<std::string> lines;
  for (const Rule& rule : rules)
    lines.push_back(isMet(rule) ? MET + TitleOf(rule) : BROKEN + TitleOf(rule) + END);
  Show(lines, "   ");
}

void BattleRestrictionView::SetupDetailView(const std::vector<Rule>& rules) {
  std::vector<std::string> lines;
  for (const Rule& rule : rules) lines.push_back(DetailsOf(rule));
  Show(lines, "\n\n");
}

void BattleRestrictionView::Show(const std::vector<std::string>& lines, const char* gap) {
  _lines->SetText(lines.empty() ? Localize("IDS_TOURNAMENT_NO_RULES") : Orvex::Join(lines, gap));
}

}  // namespace Zal
