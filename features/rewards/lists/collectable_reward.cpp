#include "features/rewards/lists/collectable_reward.h"

#include "core/util/localize.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float WIDTH = 260, CELL = 336, BUTTON = 84, GAP = 12;

const char* TextOf(CollectableReward::RewardState state) {
  switch (state) {
    case CollectableReward::RewardState::Collected:
      return "IDS_STEP_COLLECTED";
    case CollectableReward::RewardState::Locked:
      return "IDS_STEP_LOCKED";
    default:
      return "";
  }
}

}  // namespace

void CollectableReward::Describe(Engine::Fields& fields) {
  fields("_rewards", _rewards);
  fields("_stateText", _stateText);
  fields("_collectButton", _collectButton);
}

void CollectableReward::ArrangeTemplate() {
  Engine::RectOf(*this).SetSize({WIDTH, CELL + BUTTON + GAP});
  PutPart(*_rewards, {0, (BUTTON + GAP) / 2}, {WIDTH, CELL});
  PutPart(_collectButton->Owner(), {0, -(CELL + GAP) / 2}, {WIDTH, BUTTON});
  PutPart(_stateText->Owner(), {0, -(CELL + GAP) / 2}, {WIDTH, BUTTON});
  _stateText->Alignment = Engine::TextAlignment::Centre;
  _stateText->IsRaycastTarget = false;
}

void CollectableReward::OnEnabled() {
  _listeners.Add(_collectButton->Clicked, this, &CollectableReward::OnPressed);
}

// Whoever shows it again sets the state anew; until then, the server refuses what he has.
void CollectableReward::OnDisabled() {
  _listeners.Clear();
  if (_state == RewardState::Collecting) SetState(RewardState::ReadyToCollect);
}

void CollectableReward::Show(const IRewardItem& item, const RewardCellOptions& options) {
  for (const auto& cell : _cells) GetWorld().Destroy(cell->Owner());
  _cells = AddRewardCells(*_rewards, item, options);
  SetState(_state);
}

void CollectableReward::SetState(RewardState state) {
  _state = state;
  const bool isReady = CanCollect();
  const std::string text = TextOf(state);
  _stateText->SetText(text.empty() ? "" : Localize(text));
  // Before its time, it can be pressed, too: it says what is missing.
  _collectButton->Owner().SetActive(isReady || state == RewardState::Available ||
                                    state == RewardState::Collecting || !LockedText.empty());
  _collectButton->SetInteractable(isReady || state == RewardState::Available || state == RewardState::Locked);
  if (const auto label = _collectButton->Owner().GetBelow<Engine::Text>(Engine::Search::All))
    label->SetText(Localize("IDS_COLLECT"));
  for (const auto& cell : _cells) cell->SetPreviewEnabled(!isReady);
}

void CollectableReward::OnPressed() {
  if (CanCollect() && _ask) {
    Start(Collect());
    return;
  }
  const std::string& reason = _state == RewardState::Locked ? LockedText : AheadText;
  if (!reason.empty()) ToasterNotificationCenter::Instance().Post(reason);
}

Engine::Routine CollectableReward::Collect() {
  const InputBlock wait("Reward being collected");
  SetState(RewardState::Collecting);
  const auto asked = _ask();
  const Ptr<SfcResponse> answer = co_await asked;
  const bool isCollected = HasSucceeded(answer);
  // The answer may have brought its screen up to date already.
  if (_state == RewardState::Collecting)
    SetState(isCollected ? RewardState::Collected : RewardState::ReadyToCollect);
  if (isCollected) {
    Collected.Raise();
  } else {
    ToasterNotificationCenter::Instance().Post("IDS_GENERIC_FAIL_ERROR", ToasterLevel::Error);
    Failed.Raise();
  }
}

}  // namespace Zal
