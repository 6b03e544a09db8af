#include "ui/tournaments/battle_restriction_view.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "engine/painter/named_pictures.h"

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

// Texts find pictures by their names. Until it is there, a symbol that is called like it stands for it.
void LoadIcon(BattleRestrictionView& view, const AssetIdentifier& icon) {
  Engine::NamedPictures& pictures = view.GetWorld().Get<Engine::NamedPictures>();
  const std::string& name = icon.NameWithinBundle();
  if (pictures.Find(name)) return;
  const auto add = [&pictures, name](const Engine::Asset& asset, const std::string&) {
    const auto sprite = asset.As<Engine::Sprite>();
    if (!sprite) return LogWrapper::LogError("The icon " + name + " of a rule can't be loaded.");
    if (!sprite->Texture || sprite->Texture->Pixels.empty()) return;  // a symbol follows its name
    pictures.Find = [name, sprite, others = pictures.Find](const std::string& asked) {
      return asked == name ? sprite : others(asked);
    };
  };
  AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(view, icon, add);
}

}  // namespace

void BattleRestrictionView::Describe(Engine::Fields& fields) {
  fields("_lines", _lines, Engine::OnSameObject{});
}

void BattleRestrictionView::SetupShortView(const std::vector<Rule>& rules,
                                           const std::function<bool(const Rule&)>& isMet) {
  LoadIcons(rules);
  std::vector<std::string> lines;
  for (const Rule& rule : rules)
    lines.push_back(isMet(rule) ? MET + TitleOf(rule) : BROKEN + TitleOf(rule) + END);
  Show(lines, "   ");
}

void BattleRestrictionView::SetupDetailView(const std::vector<Rule>& rules) {
  LoadIcons(rules);
  std::vector<std::string> lines;
  for (const Rule& rule : rules) lines.push_back(DetailsOf(rule));
  Show(lines, "\n\n");
}

void BattleRestrictionView::LoadIcons(const std::vector<Rule>& rules) {
  for (const Rule& rule : rules) {
    if (const auto icon = rule->Icon()) LoadIcon(*this, *icon);
  }
}

void BattleRestrictionView::Show(const std::vector<std::string>& lines, const char* gap) {
  _lines->SetText(lines.empty() ? Localize("IDS_TOURNAMENT_NO_RULES") : Orvex::Join(lines, gap));
}

}  // namespace Zal
