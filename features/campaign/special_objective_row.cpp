#include "features/campaign/special_objective_row.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/layout_element.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float REWARD = 104;

}  // namespace

void SpecialObjectiveRow::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_description", _description);
  fields("_rewards", _rewards);
}

void SpecialObjectiveRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PlacePart(*_plate, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_description, {28, 12, WIDTH - REWARD - 56, HEIGHT - 24});
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  StyleLabel(*_description, 34, Engine::TextAlignment::Left);
  _description->Wraps = true;
  _rewards->Add<Engine::CanvasGroup>();
  Engine::RectTransform& place = Engine::RectOf(*_rewards);
  place.SetAnchors({1, 0.5f}, {1, 0.5f});
  place.SetAnchoredPosition({-REWARD / 2 - 14, 0});
}

void SpecialObjectiveRow::Show(const CampaignSpecialObjectiveData& objective, bool isCompleted) {
  _description->SetText((isCompleted ? "<sprite=check> " : "") + objective.GetDynamicDescription());
  for (Engine::SceneObject* const cell : _rewards->Children()) GetWorld().DestroyNow(*cell);
  _rewards->Get<Engine::CanvasGroup>()->Alpha = isCompleted ? 0.4f : 1;
  const RewardCells cells =
      AddRewardCells(*_rewards, Ptr<IRewardItem>(objective.RewardItem), {.HasPreview = false});
  FitRewardRow(*_rewards, cells.size(), {REWARD, REWARD});
}

}  // namespace Zal
