#include "features/battle_pass/step_shortcuts.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 92;

// Clutches are made to be looked at, coins are known. None is higher than the button.
float SideOf(RewardPreviewCell kind) {
  constexpr float USUAL = HEIGHT / 1.25f;
  switch (kind) {
    case RewardPreviewCell::Incubator:
      return USUAL * 1.25f;
    case RewardPreviewCell::Collectible:
    case RewardPreviewCell::Dna:
      return USUAL * 1.1f;
    case RewardPreviewCell::Currency:
      return USUAL * 0.8f;
    default:
      return USUAL;
  }
}

}  // namespace

void StepShortcuts::Place(Engine::ScrollView& view) {
  _view = view;
  for (const auto& [button, edge] : {std::pair(_up, 1.0f), std::pair(_down, 0.0f)}) {
    button->Owner().SetParent(&view.Owner(), Engine::KeepPlace::Local);
    Engine::RectTransform& place = Engine::RectOf(*button);
    place.SetAnchors({0, edge}, {1, edge});
    place.SetPivot({0.5f, edge});
    place.SetAnchoredPosition({0, 0});
    place.SetSizeDelta({0, HEIGHT});
    button->Owner().GetBelow<Engine::Text>(Engine::Search::All)->FontSize = 34;
  }
  Engine::Layout::RebuildAll(view.GetWorld());
}

bool StepShortcuts::IsInSight(const Engine::Component& row) const {
  return _view && _view->Viewport().WorldRectangle().Contains(Engine::RectOf(row).WorldRectangle().Centre());
}

void StepShortcuts::Show(const std::vector<bool>& isInSight, const Interest& interestOf) {
  _above = _below = std::nullopt;
  const auto first = std::ranges::find(isInSight, true);
  if (first != isInSight.end()) {
    const auto isWorthIt = [&](int32_t step) { return interestOf(step) != StepInterest::None; };
    auto step = static_cast<int32_t>(first - isInSight.begin()) - 1;
    while (step >= 0 && !isWorthIt(step)) --step;
    if (step >= 0) _above = step;
    step = static_cast<int32_t>(std::find(first, isInSight.end(), false) - isInSight.begin());
    while (std::cmp_less(step, isInSight.size()) && !isWorthIt(step)) ++step;
    if (std::cmp_less(step, isInSight.size())) _below = step;
  }
  Show(*_up, _above, interestOf);
  Show(*_down, _below, interestOf);
}

void StepShortcuts::Show(Engine::Button& button, std::optional<int32_t> step, const Interest& interestOf) {
  constexpr const char* TEXTS[] = {"", "IDS_PASS_SHORTCUT_COLLECT", "IDS_PASS_SHORTCUT_PRECIOUS",
                                   "IDS_PASS_SHORTCUT_NEXT"};
  button.Owner().SetActive(step.has_value());
  if (!step) return;
  const StepInterest interest = interestOf(*step);
  SetLabel(button, LabelOf ? LabelOf(*step) : Localize(TEXTS[size_t(interest)], {*step + 1}));
  ShowTreasure(button, interest == StepInterest::Precious && TreasureOf ? TreasureOf(*step) : nullptr);
}

void StepShortcuts::ShowTreasure(Engine::Button& button, const Ptr<RewardData>& treasure) {
  constexpr const char* PICTURE = "Treasure";
  Engine::SceneObject* picture = button.Owner().FindChild(PICTURE);
  if (picture) picture->SetActive(bool(treasure));
  if (!treasure || std::exchange(_treasures[&button], treasure) == treasure) return;
  if (!picture) {
    picture = &Engine::Instantiate(Engine::Template<RewardPreviewLoader>(), &button.Owner()).Owner();
    picture->SetName(PICTURE);
    picture->Get<Engine::Image>()->IsRaycastTarget = false;
  }
  const float side = SideOf(treasure->GetPreviewCell());
  PutPart(*picture, {}, {side, side});
  constexpr float MIDDLE = 70;  // from the left end
  Engine::RectOf(*picture).SetAnchors({0, 0.5f}, {0, 0.5f});
  Engine::RectOf(*picture).SetAnchoredPosition({MIDDLE, 0});
  picture->Get<RewardPreviewLoader>()->LoadRewardPreviewImage(treasure, IconStyle::NoBackground);
}

}  // namespace Zal
