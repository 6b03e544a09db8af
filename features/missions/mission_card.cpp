#include "features/missions/mission_card.h"

#include <algorithm>

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 800, HEIGHT = 300, TEXTS = 430, REWARDS = 520, REWARD_SIZE = 0.62f;
constexpr float TURNING_TIME = 0.4f;
constexpr size_t MOST_REWARDS = 2;

}  // namespace

void MissionCard::Describe(Engine::Fields& fields) {
  fields("_typeText", _typeText);
  fields("_descriptionText", _descriptionText);
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
  fields("_timerText", _timer);
  fields("_actionButton", _actionButton);
  fields("_reward", _reward);
}

void MissionCard::ArrangeTemplate() {
  auto& size = Owner().Add<Engine::LayoutElement>();
  size.PreferredWidth = WIDTH, size.PreferredHeight = HEIGHT;
  const float texts = (TEXTS - WIDTH) / 2 + 24;
  PutPart(_typeText->Owner(), {texts, 112}, {TEXTS, 40});
  _typeText->Colour = Engine::Hex(0x9FC4F0);
  PutPart(_descriptionText->Owner(), {texts, 46}, {TEXTS, 84});
  _progressBar->Type = Engine::ImageType::Filled;
  PutPart(_progressBar->Owner(), {texts, -22}, {TEXTS, 44});
  PutPart(_progressText->Owner(), {texts, -22}, {TEXTS, 44});
  _progressText->Alignment = Engine::TextAlignment::Centre;
  PutPart(_timer->Owner(), {texts, -98}, {TEXTS, 60});
  PutPart(_actionButton->Owner(), {texts - (TEXTS - 260) / 2, -98}, {260, 68});
  _reward->SetWidth(REWARDS);
  PutPart(_reward->Owner(), {(WIDTH - REWARDS * REWARD_SIZE) / 2 - 14, 0}, Engine::RectOf(*_reward).Size());
  _reward->Owner().LocalScale = Engine::Vector3(REWARD_SIZE, REWARD_SIZE, 1);
}

void MissionCard::OnDisabled() {
  _listeners.Clear();
  Owner().LocalScale = Engine::Vector3(1, 1, 1);
}

void MissionCard::Show(const Mission& mission) {
  using RewardState = CollectableReward::RewardState;
  const bool isReady = mission.Progress.Is(MissionProgress::State::ReadyToCollect);
  const auto& asked = mission.Requirement;
  const int64_t target = asked ? asked->GetTargetAmount() : 0;
  const int64_t amount = asked ? std::min(asked->GetCurrentAmount(mission.Progress.Progress), target) : 0;
  _typeText->SetText(GetSpriteForMissionType(mission.Type) + " " +
                     Localize(std::string(GetLocIdForMissionType(mission.Type))));
  _descriptionText->SetText(mission.Description);
  _progressText->SetText(isReady ? Localize("IDS_MISSION_DONE")
                                 : Localize("IDS_MISSION_PROGRESS", {amount, target}));
  _progressBar->SetFillAmount(isReady || target < 1 ? 1 : float(amount) / float(target));
  ShowRewards(mission.Rewards);
  const RewardState state = isReady ? RewardState::ReadyToCollect : RewardState::Available;
  if (_reward->GetState() != state) _reward->SetState(state);
}

// Pictures stay as long as they are the same.
void MissionCard::ShowRewards(const Ptr<RewardList>& rewards) {
  const auto shown = New<RewardList>();
  if (rewards) shown->List = rewards->List;
  if (shown->List.size() > MOST_REWARDS) shown->List.resize(MOST_REWARDS);
  std::vector<std::pair<std::string, int32_t>> amounts;
  for (const RewardItem& item : shown->List)
    amounts.emplace_back(item.Reward.Guid, item.Quantity ? item.Quantity->GetValue(0) : 0);
  if (amounts == _shownRewards) return;
  _shownRewards = amounts;
  _reward->Show(RewardItemValue(New<FixedQuantity>(1), shown));
}

void MissionCard::ShowButton(const std::string& label) {
  _actionButton->Owner().SetActive(!label.empty());
  if (const auto text = _actionButton->Owner().GetBelow<Engine::Text>(Engine::Search::All))
    text->SetText(label);
}

void MissionCard::TurnUp() {
  Start(Animate(TURNING_TIME, Easing::QuadEaseOut,
                [this](float progress) { Owner().LocalScale = Engine::Vector3(1, progress, 1); }));
}

}  // namespace Zal
