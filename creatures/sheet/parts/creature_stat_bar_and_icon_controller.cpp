#include "creatures/sheet/parts/creature_stat_bar_and_icon_controller.h"

#include <algorithm>
#include <cmath>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/sheet/parts/popup_stat_bar_graph_info.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "creatures/sheet/parts/stat_look.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "engine/interface/label.h"
#include "engine/rendering/sprite.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Colour;
using Engine::RectOf;
using Rules = CreatureStatDistributionHelper;

namespace {

constexpr float WIDTH = 132, HEIGHT = 790, GRAPH_HEIGHT = 400, BAR_WIDTH = 84, GLIDE_TIME = 0.5f;
constexpr float GRAPH_BOTTOM = -HEIGHT / 2 + 320;
constexpr Colour RAISED_VALUE{0.5019608f, 1, 0.5019608f, 1};
constexpr Colour BASE{0.36f, 0.71f, 0.97f, 1}, APPLIED{1, 0.79f, 0.3f, 1}, UPGRADED{0.56f, 0.87f, 0.29f, 1};

void Colourise(Engine::Image& filler, const Colour& colour) {
  filler.Colour = colour;
  filler.IsRaycastTarget = false;
  RectOf(filler.Owner().AddChild("Shape"));  // else it would be a picture of something
}

// From the lower end of the bar.
void SetShare(const Engine::Image& filler, float share) {
  RectOf(filler).SetAnchors({0, 0}, {1, share});
  RectOf(filler).SetSizeDelta({0, 0});
  RectOf(filler).SetAnchoredPosition({0, 0});
}

}  // namespace

void CreatureStatBarAndIconController::Describe(Fields& fields) {
  fields("_value", _value);
  fields("_graph", _graph);
  fields("_upgradeFiller", _upgradeFiller);
  fields("_appliedFiller", _appliedFiller);
  fields("_baseline", _baseline);
  fields("_boostBar", _boostBar);
  fields("_icon", _icon);
  fields("_prestigeIcon", _prestigeIcon);
  fields("_explanation", _explanation, Engine::OnSameObject{});
  fields("_name", _name);
  fields("_upgradeButton", _upgradeButton);
  fields("_downgradeButton", _downgradeButton);
  fields("_callToAction", _callToAction);
}

// From the top: the value, the bar, what it is of, and the buttons.
void CreatureStatBarAndIconController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  Owner().Add<Engine::Image>().SetAlpha(0);  // to be touched
  _graph->Sibling<Engine::Image>();
  Engine::SceneObject& inside = _graph->Owner().AddChild("Inside");
  PutPart(inside, {0, 0}, {0, 0});
  RectOf(inside).Stretch(10);
  for (const auto& [filler, colour] : {std::pair(_upgradeFiller, UPGRADED),
                                       std::pair(_appliedFiller, APPLIED), std::pair(_baseline, BASE)}) {
    Colourise(*filler, colour);
    filler->Owner().SetParent(&inside, Engine::KeepPlace::Local);
    PutPart(filler->Owner(), {0, 0}, {0, 0});
  }
  Engine::SceneObject& parts = GatherParts(*this);
  PutPart(parts, {0, 0}, {WIDTH, HEIGHT});
  PutPart(_value->Owner(), {0, GRAPH_BOTTOM + GRAPH_HEIGHT + 44}, {WIDTH, 44});
  PutPart(_boostBar->Owner(), {0, GRAPH_BOTTOM + GRAPH_HEIGHT + 14}, {BAR_WIDTH, 10});
  PutPart(_graph->Owner(), {0, GRAPH_BOTTOM + GRAPH_HEIGHT / 2}, {BAR_WIDTH, GRAPH_HEIGHT});
  PutPart(_icon->Owner(), {0, GRAPH_BOTTOM - 38}, {56, 56});
  PutPart(_prestigeIcon->Owner(), {46, GRAPH_BOTTOM - 24}, {32, 32});
  PutPart(_name->Owner(), {0, GRAPH_BOTTOM - 92}, {WIDTH, 56});
  PutPart(_upgradeButton->Owner(), {0, GRAPH_BOTTOM - 170}, {88, 80});
  PutPart(_downgradeButton->Owner(), {0, GRAPH_BOTTOM - 266}, {88, 80});
  PutPart(_callToAction->Owner(), {44, GRAPH_BOTTOM - 136}, {32, 32});
  _callToAction->Sprite = New<Engine::Sprite>("Icon_Stronger");
  _callToAction->IsRaycastTarget = false;
  _prestigeIcon->Sprite = New<Engine::Sprite>("Icon_Prestige");
  _prestigeIcon->IsRaycastTarget = false;
  _boostBar->IsRaycastTarget = false;
  _name->FontSize = 24;
  _value->FontSize = 32;
}

void CreatureStatBarAndIconController::OnEnabled() {
  _listeners.Add(_upgradeButton->Clicked, this, &CreatureStatBarAndIconController::Raise);
  _listeners.Add(_downgradeButton->Clicked, this, &CreatureStatBarAndIconController::Lower);
  _listeners.Add(_graph->Tapped, this, &CreatureStatBarAndIconController::OpenInfo);
}

void CreatureStatBarAndIconController::Initialize(EAttributeType stat, StatDistribution& distribution) {
  _stat = stat;
  _distribution = &distribution;
  const StatLook& look = StatLook::Of(stat);
  _icon->Sprite = New<Engine::Sprite>(look.Icon);
  _name->SetText(Localize(look.Name));
  SetLabel(*_upgradeButton, "+");
  SetLabel(*_downgradeButton, "-");
  SetGraphHeight();
  const float base = Rules::GetBaseAttributeValueFromCreatureAttributeData(distribution.GetCreature(), stat);
  SetShare(*_baseline, FractionOf(base));
  ShowValues();
  Fill(_applied, _upgraded);
}

// Bars are as high as the stats can become, beside each other; speed sets the measure.
void CreatureStatBarAndIconController::SetGraphHeight() {
  const auto config = GetConfiguration<CreatureMaxLevelConfig>();
  if (!config) return;
  const float ratio = static_cast<float>(config->MaxSpeed) / 200;
  const float height = std::min(StatLook::Of(_stat).Max(*config) * ratio, GRAPH_HEIGHT);
  RectOf(*_graph).SetHeight(height);
  RectOf(*_graph).SetAnchoredY(GRAPH_BOTTOM + height / 2);
}

float CreatureStatBarAndIconController::FractionOf(float value) const {
  const float cap = Rules::GetStatCapValueForAttribute(_distribution->GetCreature(), _stat);
  return cap == 0 ? 0 : Engine::Clamp01(value / cap);
}

void CreatureStatBarAndIconController::Refresh() {
  const float applied = _applied, upgraded = _upgraded;
  ShowValues();
  const float newApplied = std::exchange(_applied, applied), newUpgraded = std::exchange(_upgraded, upgraded);
  _gliding.Stop();
  _gliding = Start(Glide(newApplied, newUpgraded));
}

// Sets the fractions, too.
void CreatureStatBarAndIconController::ShowValues() {
  const Creature& creature = _distribution->GetCreature();
  const int32_t offset = _distribution->LevelOffsetOf(_stat);
  const StatLook& look = StatLook::Of(_stat);
  const auto textAt = [&](int32_t levels) {
    return look.TextOf(Rules::GetCreatureTotalUpgradedAttributeValue(creature, levels, _stat));
  };
  _value->SetText(textAt(offset));
  _value->Colour = {};
  ShowBoostAndPrestige(creature);
  if (offset > 0) _value->Colour = RAISED_VALUE;
  _explanation->SetText(Localize(look.Name), Localize("IDS_STAT_NEXT_LEVEL", {textAt(offset + 1)}));
  _applied = FractionOf(Rules::GetCreatureUpgradedAttributeValue(creature, 0, _stat));
  _upgraded = FractionOf(Rules::GetCreatureUpgradedAttributeValue(creature, offset, _stat));

  const auto obstacle = _distribution->FindObstacle(_stat);
  _upgradeButton->SetInteractable(obstacle != StatDistribution::Obstacle::NeverRaised);
  _callToAction->Owner().SetActive(obstacle == StatDistribution::Obstacle::None);
  _downgradeButton->SetInteractable(_distribution->CanLower(_stat));
}

void CreatureStatBarAndIconController::ShowBoostAndPrestige(const Creature& creature) {
  const AepTierData::AttributeType boost = BoostOf(_stat);
  const bool isBoosted = boost != AepTierData::AttributeType::Invalid;
  _boostBar->Owner().SetActive(isBoosted);
  if (isBoosted) ShowBoost(creature, boost, *_value, *_boostBar);
  _prestigeIcon->Owner().SetActive(
      CreaturePrestigeHelper::IsStatBoostedByPrestige(*creature.Data, creature.CreaturePrestigeLevel, boost));
}

Engine::Routine CreatureStatBarAndIconController::Glide(float applied, float upgraded) {
  const float fromApplied = _applied, fromUpgraded = _upgraded;
  const std::function<void(float)> show = [=, this](float progress) {
    Fill(std::lerp(fromApplied, applied, progress), std::lerp(fromUpgraded, upgraded, progress));
  };
  co_await Animate(GLIDE_TIME, TweenUtil::GetEasingFunction(EasingType::QuadEaseOut), show);
}

void CreatureStatBarAndIconController::Fill(float applied, float upgraded) {
  _applied = applied;
  _upgraded = upgraded;
  SetShare(*_appliedFiller, applied);
  SetShare(*_upgradeFiller, upgraded);
}

// --- What the player presses

void CreatureStatBarAndIconController::Raise() {
  using enum StatDistribution::Obstacle;
  const auto obstacle = _distribution->FindObstacle(_stat);
  if (obstacle == Limit) return ToasterNotificationCenter::Instance().Post(REACH_CAP);
  if (obstacle != None) return ToasterNotificationCenter::Instance().Post(NOT_ENOUGH_RESOURCE_TOASTER);
  _distribution->Raise(_stat);
  Refresh();
  Changed.Raise();
}

void CreatureStatBarAndIconController::Lower() {
  _distribution->Lower(_stat);
  Refresh();
  Changed.Raise();
}

void CreatureStatBarAndIconController::OpenInfo() { PopupStatBarGraphInfo::OpenPopup(); }

}  // namespace Zal
