/*
 * Lays out a mission card and fills it with a mission's texts, progress and rewards.
 * ArrangeTemplate sets the fixed places, Show puts in what changes, and ShowButton divides the
 * foot of the card between bar and button. ShowButton depends on whether the reward can be
 * collected, so it belongs after Show, which sets the reward's state. The plate's colour follows
 * the same condition in each frame.
 */
#include "features/missions/mission_card.h"

#include <algorithm>
#include <cmath>

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 800, HEIGHT = 244, TEXTS = 440, REWARDS = 560, REWARD_SIZE = 0.54f, BUTTON = 190;
// The middle of the text column, counted from the middle of the card: (440 - 800) / 2 + 24 = -156,
// so the column runs from -376 to 64.
constexpr float LEFT = (TEXTS - WIDTH) / 2 + 24, FOOT = -78;
constexpr Engine::Colour QUIET = Engine::Hex(0x1F3654), READY = Engine::Hex(0x2A6B2C),
                         BRIGHT = Engine::Hex(0x3B8A36);
constexpr float TURNING_TIME = 0.4f;
constexpr size_t MOST_REWARDS = 2;

}  // namespace

void MissionCard::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_typeText", _typeText);
  fields("_descriptionText", _descriptionText);
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
  fields("_timerText", _timer);
  fields("_actionButton", _actionButton);
  fields("_reward", _reward);
}

void MissionCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  MakeSurface(*_plate, QUIET);
  StyleLabel(*_typeText, 30, Engine::TextAlignment::Left);
  PutPart(_typeText->Owner(), {LEFT, 88}, {TEXTS, 40});
  _typeText->Colour = Engine::Hex(0xB9D6F7);
  StyleLabel(*_descriptionText, 34, Engine::TextAlignment::Left);
  _descriptionText->IsBold = false;
  _descriptionText->Wraps = true;
  PutPart(_descriptionText->Owner(), {LEFT, 14}, {TEXTS, 92});
  _progressBar->Type = Engine::ImageType::Filled;
  StyleLabel(*_progressText, 30, Engine::TextAlignment::Centre);
  PlaceProgress(0);
  StyleLabel(*_timer->Text, 28, Engine::TextAlignment::Right);
  PutPart(_timer->Owner(), {LEFT + 90, 88}, {TEXTS - 180, 40});  // beside the type
  constexpr Engine::Vector2 BUTTON_SIZE{BUTTON, 66};
  // The button ends where the texts end: its middle is -156 + 125 = -31, and half its width more
  // gives 64.
  constexpr float BUTTON_MIDDLE = LEFT + (TEXTS - BUTTON) / 2,
                  REWARD_MIDDLE = (WIDTH - REWARDS * REWARD_SIZE) / 2 - 10;
  PutPart(_actionButton->Owner(), {BUTTON_MIDDLE, FOOT}, BUTTON_SIZE);
  _reward->SetWidth(REWARDS, REWARD_SIZE);
  _reward->HideButtonAhead();
  _reward->HideFrames();
  // The place is relative to the reward, hence the subtraction: the collect button lands exactly
  // on the action button's place, and the two share one gap beside the bar.
  _reward->PlaceButton({BUTTON_MIDDLE - REWARD_MIDDLE, FOOT}, BUTTON_SIZE);
  PutPart(_reward->Owner(), {REWARD_MIDDLE, 0}, Engine::RectOf(*_reward).Size());
}

// Moves the middle by half of what the width loses, so the left edge stays. With 206 beside it,
// the bar runs from -376 to -142, which leaves 16 before the button at -126.
void MissionCard::PlaceProgress(float besideIt) {
  for (Engine::SceneObject* const part : {&_progressBar->Owner(), &_progressText->Owner()})
    PutPart(*part, {LEFT - besideIt / 2, FOOT}, {TEXTS - besideIt, 46});
}

void MissionCard::OnFrame() {
  // The sine runs from -1 to 1 and repeats about every 1.6 seconds; halved and shifted below, it
  // stays between 0 and 1 for Lerp.
  const auto swing = static_cast<float>(std::sin(4 * GetWorld().Clock.Time()));
  _plate->Colour = _reward->CanCollect() ? Lerp(READY, BRIGHT, 0.5f + 0.5f * swing) : QUIET;
}

// Gives back the full height, in case the card is disabled before TurnUp has finished.
void MissionCard::OnDisabled() { Owner().LocalScale = Engine::Vector3(1, 1, 1); }

void MissionCard::Show(const Mission& mission) {
  using RewardState = CollectableReward::RewardState;
  const bool isReady = mission.Progress.Is(MissionProgress::State::ReadyToCollect);
  const auto& asked = mission.Requirement;
  const int64_t target = asked ? asked->GetTargetAmount() : 0;
  // Progress beyond the target is cut off, so 12 of 10 reads as 10 of 10.
  const int64_t amount = asked ? std::min(asked->GetCurrentAmount(mission.Progress.Progress), target) : 0;
  _typeText->SetText(GetSpriteForMissionType(mission.Type) + " " +
                     Localize(std::string(GetLocIdForMissionType(mission.Type))));
  _descriptionText->SetText(mission.Description);
  _progressText->SetText(isReady ? Localize("IDS_MISSION_DONE")
                                 : Localize("IDS_MISSION_PROGRESS", {amount, target}));
  // A target of 0, as without a requirement, fills the bar instead of dividing by zero; 3 of 12
  // fills a quarter.
  _progressBar->SetFillAmount(target < 1 ? 1 : float(amount) / float(target));
  _progressBar->Owner().SetActive(!isReady);
  ShowRewards(mission);
  const RewardState state = isReady ? RewardState::ReadyToCollect : RewardState::Available;
  if (_reward->GetState() != state) _reward->SetState(state);
}

// Of what all bring, one is enough to leave room for the mission's own. Pictures stay as long as they are the same.
void MissionCard::ShowRewards(const Mission& mission) {
  const auto shown = New<RewardList>();
  if (mission.Rewards) shown->List = mission.Rewards->List;
  // Keeps the first of the common rewards and drops the others: with ExtraCount 3, A B C D becomes
  // A D. When there are no rewards besides the common ones, nothing is erased and only the limit
  // below applies.
  if (mission.ExtraCount > 1 && shown->List.size() > mission.ExtraCount)
    shown->List.erase(shown->List.begin() + 1, shown->List.begin() + std::ptrdiff_t(mission.ExtraCount));
  if (shown->List.size() > MOST_REWARDS) shown->List.resize(MOST_REWARDS);
  std::vector<std::pair<std::string, int32_t>> amounts;
  for (const RewardItem& item : shown->List)
    amounts.emplace_back(item.Reward.Guid, item.Quantity ? item.Quantity->GetValue(0) : 0);
  if (amounts == _shownRewards) return;
  _shownRewards = amounts;
  _reward->Show(RewardItemValue(New<FixedQuantity>(1), shown), {.Place = mission.Place});
}

void MissionCard::ShowButton(const std::string& label) {
  _actionButton->Owner().SetActive(!label.empty());
  // The gap is needed for either button, since the reward's own collect button appears in the same
  // place as the labelled one.
  PlaceProgress(label.empty() && !_reward->CanCollect() ? 0 : BUTTON + 16);
  SetLabel(*_actionButton, label);
}

void MissionCard::TurnUp() {
  Start(Animate(TURNING_TIME, Easing::QuadEaseOut,
                [this](float progress) { Owner().LocalScale = Engine::Vector3(1, progress, 1); }));
}

}  // namespace Zal
