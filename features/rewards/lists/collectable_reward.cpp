#include "features/rewards/lists/collectable_reward.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float WIDTH = 260, CELL = 336, GAP = 12, SPACE = 40;

// Also where all is shown smaller, a finger finds it.
float ButtonHeight(float scale) { return std::max(84.0f, 66 / scale); }

}  // namespace

void CollectableReward::Describe(Engine::Fields& fields) {
  fields("_scale", _scale);
  fields("_isSilentAhead", _isSilentAhead);
  fields("_isFrameless", _isFrameless);
  fields("_isButtonApart", _isButtonApart);
  fields("_rewards", _rewards);
  fields("_stateText", _stateText);
  fields("_collectButton", _collectButton);
}

void CollectableReward::ArrangeTemplate() {
  SetWidth(WIDTH);
  auto& row = _rewards->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = SPACE;
  row.ChildAlignment = Engine::TextAlignment::Centre;
  row.ControlsChildWidth = true;  // large letters make none wider
  _stateText->Alignment = Engine::TextAlignment::Centre;
  _stateText->IsRaycastTarget = false;
}

void CollectableReward::SetWidth(float width, float scale) {
  _scale = scale;
  const float button = ButtonHeight(scale);
  Owner().LocalScale = Engine::Vector3(scale, scale, 1);
  Engine::RectOf(*this).SetSize({width, CELL + button + GAP});
  PutPart(*_rewards, {0, (button + GAP) / 2}, {width, CELL});
  PutPart(_collectButton->Owner(), {0, -(CELL + GAP) / 2}, {width, button});
  PutPart(_stateText->Owner(), {0, -(CELL + GAP) / 2}, {width, button});
}

void CollectableReward::HideFrames() {
  _isFrameless = true;
  Owner().Add<Engine::Image>().SetAlpha(0);
}

void CollectableReward::PlaceButton(Engine::Vector2 middle, Engine::Vector2 size) {
  _isButtonApart = true;
  for (Engine::SceneObject* const part : {&_collectButton->Owner(), &_stateText->Owner()})
    PutPart(*part, middle * (1 / _scale), size * (1 / _scale));
}

void CollectableReward::OnEnabled() {
  _listeners.Add(_collectButton->Clicked, [this] {
    if (!Before) {
      Start(Collect());
      return;
    }
    Before([self = Engine::Ref(*this)] {
      if (self && self->CanCollect()) self->Start(self->Collect());
    });
  });
  _listeners.Add(_collectButton->NotInteractableOnClick, this, &CollectableReward::ExplainState);
}

// Whoever shows it again sets the state anew; until then, the server refuses what he has.
void CollectableReward::OnDisabled() {
  if (_state == RewardState::Collecting) SetState(RewardState::ReadyToCollect);
}

void CollectableReward::ShowWhatComes(const Ptr<RewardData>& reward, const RewardCellOptions& options) {
  const RewardItemValue item(Engine::New<FixedQuantity>(1), reward);
  const bool isReplaced = !options.IsPast && reward->ContainsAllOwnedCollectibles();
  Show(isReplaced ? RewardItemValue::GetAlternateRewardData(item) : item, options);
}

void CollectableReward::Show(const IRewardItem& item, const RewardCellOptions& options) {
  for (const auto& cell : _cells) GetWorld().Destroy(cell->Owner());
  _cells = AddRewardCells(*_rewards, item, options);
  if (_isFrameless)
    for (const auto& cell : _cells) cell->Owner().Add<Engine::Image>().SetAlpha(0);
  // Several stand side by side, and smaller where that is too wide.
  const float needed = float(std::max<size_t>(_cells.size(), 1)) * (WIDTH + SPACE) - SPACE;
  const float usual = std::min(1.f, Engine::RectOf(*this).Width() / needed);
  float height = CELL;  // larger letters take more of it
  for (const auto& cell : _cells) height = std::max(height, CELL + cell->KeepLegible(usual * _scale));
  const float scale = std::min(usual, CELL / height);
  Engine::RectOf(*_rewards).SetSize({needed, height});
  _rewards->LocalScale = Engine::Vector3(scale, scale, 1);
  SetState(_state);
}

void CollectableReward::SetState(RewardState state) {
  _state = state;
  const bool isReady = CanCollect(), isCollected = state == RewardState::Collected;
  const float letters = std::min(38 / _scale, 58.f);
  _stateText->FontSize = letters;
  _stateText->SetText(isCollected ? Localize("IDS_STEP_COLLECTED") : "");
  // Before its time it is grey, and says what is missing.
  const bool isAhead = state == RewardState::Available && _isSilentAhead;
  _collectButton->Owner().SetActive(!isCollected && !isAhead && state != RewardState::Disabled &&
                                    state != RewardState::None);
  Engine::RectOf(*_rewards).SetAnchoredY(isAhead || _isButtonApart ? 0 : (ButtonHeight(_scale) + GAP) / 2);
  _collectButton->SetInteractable(isReady);
  if (const auto label = _collectButton->Owner().GetBelow<Engine::Text>(Engine::Search::All)) {
    label->FontSize = letters;
    label->SetText(Localize(state == RewardState::Locked ? "IDS_STEP_LOCKED" : "IDS_COLLECT"));
  }
  for (const auto& cell : _cells) {
    cell->SetPreviewEnabled(!isReady);
    if (isCollected) cell->SayTaken();
  }
}

void CollectableReward::ExplainState() {
  const std::string& reason = _state == RewardState::Locked ? LockedText : AheadText;
  if (!reason.empty()) ToasterNotificationCenter::Instance().Post(reason);
}

Engine::Routine CollectableReward::Collect() {
  if (!_ask) co_return;
  const InputBlock wait("Reward being collected");
  SetState(RewardState::Collecting);
  const Ptr<SfcResponse> answer = co_await _ask();
  const bool isCollected = HasSucceeded(answer);
  // The answer may have brought its screen up to date already.
  if (_state == RewardState::Collecting)
    SetState(isCollected ? RewardState::Collected : RewardState::ReadyToCollect);
  if (isCollected) {
    Collected.Raise();
  } else {
    EventDelegate::TellFailure();
    Failed.Raise();
  }
}

}  // namespace Zal
