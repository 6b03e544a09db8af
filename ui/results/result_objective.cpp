#include "ui/results/result_objective.h"

#include "data/records/map/campaign_data.h"
#include "engine/interface/canvas_group.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float REWARD = ResultObjective::SIZE.Y;

}  // namespace

void ResultObjective::Describe(Engine::Fields& fields) {
  fields("_description", _description);
  fields("_reward", _reward);
  fields("_shine", _shine);
}

void ResultObjective::ArrangeTemplate() {
  PlaceLabel(*_description, {-REWARD / 2 - 10, 0}, {SIZE.X - REWARD - 20, SIZE.Y}, 34, TextAlignment::Left);
  _description->Wraps = true;
  PutPart(*_reward, {(SIZE.X - REWARD) / 2, 0}, {REWARD, REWARD});
  _reward->Add<Engine::CanvasGroup>();
  _shine->PutOn(RectOf(*_reward));
  GatherInPlace(*this, SIZE);
}

void ResultObjective::Show(const CampaignSpecialObjectiveData& objective, State state) {
  const std::string text = (state == State::Open ? "✗ " : "✓ ") + objective.GetDynamicDescription();
  _description->SetText(state == State::New ? HELP_TAG + text + "</color>" : text);
  const RewardCells cells =
      AddRewardCells(*_reward, Ptr<IRewardItem>(objective.RewardItem), {.HasPreview = false});
  FitRewardRow(*_reward, cells.size(), {REWARD, REWARD});
  _reward->Get<Engine::CanvasGroup>()->Alpha = state == State::New ? 1 : 0.45f;
  _shine->Activate(state == State::New && !cells.empty());
}

}  // namespace Zal
