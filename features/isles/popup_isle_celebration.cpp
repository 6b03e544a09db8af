#include "features/isles/popup_isle_celebration.h"

#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_element.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

std::string DescribeEnd(const Isle& isle) {
  if (isle.Data().IsHardMode) return Localize("IDS_ISLE_HARD_PASSED");
  const Isle hard = Isle::Find(true);
  return Localize(hard.IsThere() && !hard.IsPassed() ? "IDS_ISLE_PASSED_GO_ON" : "IDS_ISLE_PASSED");
}

Ptr<CreatureStaticData> SpeciesOf(const BossIsleNodeData& boss) {
  const auto battle = boss.BattleData.GetNoWarning();
  const auto team = battle ? battle->GetTeam() : std::vector<Ptr<IBattleCreatureData>>();
  return team.empty() ? nullptr : team.front()->GetCreatureStaticData();
}

// Empty for one who is no milestone.
std::string DescribeBoss(const BossIsleNodeData& boss) {
  const auto species = SpeciesOf(boss);
  return boss.IsBossMilestone && species
             ? Localize("IDS_ISLE_BOSS_BEATEN", {Localize(species->LocalizedKeyName)})
             : "";
}

}  // namespace

void PopupIsleCelebration::Celebrate(const Isle& isle, const std::string& node) {
  const auto boss = DataLink<IsleNodeData>(node).GetNoWarning().As<BossIsleNodeData>();
  const std::string words = isle.IsPassed() ? DescribeEnd(isle) : boss ? DescribeBoss(*boss) : "";
  if (words.empty()) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(WORDS, words);
  if (!isle.IsPassed()) parameters->addParam(BOSS, boss);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIsleCelebration::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_land", _land);
  fields("_bossIcon", _bossIcon);
  fields("_trophyIcon", _trophyIcon);
  fields("_message", _message);
  fields("_confetti", _confetti);
  fields("_okButton", _okButton);
}

// The boss stands in his land. Confetti falls over all of the dialog.
void PopupIsleCelebration::ArrangeTemplate() {
  constexpr float WIDTH = 760, HEIGHT = 360;
  _land->Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  _bossIcon->Owner().SetParent(&_land->Owner(), Engine::KeepPlace::Local);
  PutPart(_bossIcon->Owner(), {}, {HEIGHT - 40, HEIGHT - 40});
  PutPart(_confetti->Owner(), {}, {1000, 1200});
}

void PopupIsleCelebration::ShowBoss(const BossIsleNodeData& boss) {
  const auto land = boss.BossMilestoneImageBg.GetNoWarning();
  const auto species = SpeciesOf(boss);
  if (land) _land->LoadImageFromBundle(*land);
  if (species) _bossIcon->ShowCreature(*species);
}

void PopupIsleCelebration::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(Localize("IDS_ISLE_CELEBRATION"));
  _message->SetText(parameters.getParam(WORDS));
  const auto boss = parameters.getParam(BOSS);
  _land->Owner().SetActive(bool(boss));
  _trophyIcon->Owner().SetActive(!boss);
  if (boss) ShowBoss(*boss);
  SetLabel(*_okButton, Localize("IDS_OK"));
  CloseOnClick(_okButton);
  CampaignSfxController::PlaySfx(&CampaignSfxData::CampaignEndCelebrationSfx);
  _confetti->Fall();
}

}  // namespace Zal
