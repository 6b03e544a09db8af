#include "creatures/growth/track_step.h"

#include "data/records/resources/resource_kinds.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 836, HEIGHT = 470, MARGIN = 28, LINE = 48, CELLS = 200;

// Steps without a button are lower, so everything hangs from the upper edge.
void PutBelowTop(Engine::SceneObject& part, float x, float fromTop, Engine::Vector2 size) {
  Engine::RectOf(part).SetAnchors({0.5f, 1}, {0.5f, 1});
  PutPart(part, {x, -fromTop - size.Y / 2}, size);
}

void StyleLine(Engine::Text& text, Engine::TextAlignment alignment, float from, float to) {
  PutBelowTop(text.Owner(), (from + to - WIDTH) / 2, MARGIN, {to - from, LINE});
  text.FontSize = 34;
  text.Alignment = alignment;
  text.IsRaycastTarget = false;
}

void PutRow(Engine::SceneObject& row, float fromTop, float width) {
  PutBelowTop(row, -(WIDTH - width) / 2 + MARGIN, fromTop, {width, CELLS});
  row.Add<Engine::HorizontalLayoutGroup>().ChildAlignment = Engine::TextAlignment::Left;
}

}  // namespace

void TrackStep::Describe(Fields& fields) {
  fields("_stateText", _stateText);
  fields("_requirement", _requirement);
  fields("_rewards", _rewards);
  fields("_costs", _costs);
  fields("_buyButton", _buyButton);
}

void TrackStep::ArrangeTemplate() {
  Sibling<Engine::LayoutElement>().Fix({WIDTH, HEIGHT});
  constexpr float MIDDLE = 540;
  StyleLine(*_stateText, Engine::TextAlignment::Left, MARGIN, MIDDLE);
  StyleLine(*_requirement, Engine::TextAlignment::Right, MIDDLE + 12, WIDTH - MARGIN);
  _stateText->IsBold = true;
  const float buttonWidth = 300, top = MARGIN + LINE + 4;
  PutRow(*_rewards, top, WIDTH - 2 * MARGIN);
  PutRow(*_costs, top + CELLS, WIDTH - 2 * MARGIN - buttonWidth);
  PutBelowTop(_buyButton->Owner(), (WIDTH - buttonWidth) / 2 - MARGIN, HEIGHT - MARGIN - 106,
              {buttonWidth, 100});
}

GrowthCell& TrackStep::NextCell(Engine::SceneObject& row, Cells& cells, size_t& shown) {
  if (shown == cells.size()) {
    cells.emplace_back(Engine::Instantiate(Engine::Template<GrowthCell>(), &row));
    LeaveToGroup(cells.back()->Owner());
  }
  cells[shown]->Owner().SetActive(true);
  return *cells[shown++];
}

void TrackStep::HideRest(const Cells& cells, size_t shown) {
  for (; shown < cells.size(); shown++) cells[shown]->Owner().SetActive(false);
}

void TrackStep::Show(const TrackStepView& view) {
  _stateText->SetText(view.State);
  _requirement->SetText(view.Level);
  size_t shown = 0;
  for (const GrowthReward& reward : view.Rewards) NextCell(*_rewards, _rewardCells, shown).Show(reward);
  HideRest(_rewardCells, std::exchange(shown, 0));
  for (const auto& cost : view.Costs) {
    NextCell(*_costs, _costCells, shown).ShowCost(*cost->GetResourceTypeData(), cost->GetValue(0));
  }
  if (view.Dna.first) NextCell(*_costs, _costCells, shown).ShowCost(*view.Dna.first, view.Dna.second);
  HideRest(_costCells, shown);
  const bool hasButton = !view.ButtonLabel.empty();
  _buyButton->Owner().SetActive(hasButton);
  _buyButton->SetInteractable(view.IsInteractable);
  SetLabel(*_buyButton, view.ButtonLabel);
  Sibling<Engine::LayoutElement>().PreferredHeight = Sibling<Engine::LayoutElement>().MinHeight =
      hasButton ? HEIGHT : HEIGHT - CELLS + MARGIN;
}

}  // namespace Zal
