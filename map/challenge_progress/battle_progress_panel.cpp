#include "map/challenge_progress/battle_progress_panel.h"

#include <algorithm>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/challenge_events.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Ref;

namespace {

constexpr float FILL_SECONDS = 1, CONTINUE_SECONDS = 0.8f, SECONDS_BEFORE_NEXT = 0.7f;
constexpr float BAR = 760, BAR_PLACE = -45;  // the bar's width, and where it lies
// By BattleProgressSound.
constexpr const char* SOUNDS[] = {"Sfx_Points",  "Sfx_Checkpoint", "Sfx_Checkpoint_Next",
                                  "Sfx_PanelIn", "Sfx_WinNumber",  "Sfx_Defeat"};
constexpr Engine::Colour GREY{0.5f, 0.5f, 0.5f, 1}, WHITE{1, 1, 1, 1};

}  // namespace

void BattleProgressPanel::Describe(Engine::Fields& fields) {
  fields("_winText", _winText);
  fields("_lossText", _lossText);
  fields("_progressBar", _progressBar);
  fields("_rewardTemplate", _rewardTemplate);
  fields("_lossTemplate", _lossTemplate);
}

void BattleProgressPanel::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Fix({WIDTH, HEIGHT});
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  PutPart(_winText->Owner(), {-WIDTH / 4, 70}, {WIDTH / 2 - 40, 60});
  PutPart(_lossText->Owner(), {80, 70}, {200, 60});
  PutPart(_progressBar->Owner(), {0, BAR_PLACE}, {BAR, 34});
  _winText->Alignment = Engine::TextAlignment::Left;
  _lossText->Alignment = Engine::TextAlignment::Right;
  _progressBar->SetInteractable(false);
}

void BattleProgressPanel::OnEnabled() {
  _listeners.Add(EventDelegate::PlayRewardChallengeAudio, [](BattleProgressSound sound) {
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SOUNDS[static_cast<size_t>(sound)]));
  });
}

// --- As it is

void BattleProgressPanel::InitPanel(int64_t wins, int64_t losses, const IPveChallengeData& challenge) {
  for (const auto& mark : _rewards) GetWorld().Destroy(mark->Owner());
  for (const auto& mark : _losses) GetWorld().Destroy(mark->Owner());
  _rewards.clear(), _losses.clear();
  _steps = static_cast<int64_t>(challenge.GetSteps().size());
  AddRewards(challenge);
  AddLosses(challenge.GetNumberOfLosses());
  _lossText->SetText(Localize("IDS_LOSSES"));
  RefreshImediate(wins, losses);
  _pointing = Start(PointOutNext());
}

// What he can win next, once he has seen how far he is.
Engine::Routine BattleProgressPanel::PointOutNext() {
  co_await Engine::Seconds(SECONDS_BEFORE_NEXT);
  const auto next = std::ranges::find_if(_rewards, [](const auto& reward) { return !reward->IsClaimed(); });
  if (next == _rewards.end() || _lost >= std::ssize(_losses)) co_return;
  EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::CheckpointUnlocked);
  co_await Pulse((*next)->Owner(), 0.6f, 0.35f);
}

// Each stands on the bar where the battle is that brings it.
void BattleProgressPanel::AddRewards(const IPveChallengeData& challenge) {
  int64_t step = 0;
  for (const auto& battle : challenge.GetSteps()) {
    step++;
    const auto rewards = battle ? battle->GetStepRewards() : std::vector<Ptr<RewardData>>();
    if (rewards.empty() || !rewards.back()) continue;
    BattleRewardIcon& icon = Engine::Instantiate(_rewardTemplate, &Owner());
    PutPart(icon.Owner(), {BAR * (Share(step) - 0.5f), BAR_PLACE},
            {BattleRewardIcon::SIDE, BattleRewardIcon::SIDE});
    icon.Setup(step, rewards, challenge.GetName());
    _rewards.emplace_back(icon);
  }
}

void BattleProgressPanel::AddLosses(int32_t count) {
  for (int32_t i = 0; i < count; i++) {
    BattleLostIcon& icon = Engine::Instantiate(_lossTemplate, &Owner());
    PutPart(icon.Owner(), {215 + float(i) * (BattleLostIcon::SIDE + 8), 70},
            {BattleLostIcon::SIDE, BattleLostIcon::SIDE});
    _losses.emplace_back(icon);
  }
}

void BattleProgressPanel::RefreshImediate(int64_t wins, int64_t losses) {
  if (_steps == 0) return;
  _wins = wins;
  _lost = losses;
  _progressBar->SetNormalisedValue(Share(wins));
  ShowWins();
  ShowLosses();
  SetGreyOverlay(losses >= std::ssize(_losses));
}

void BattleProgressPanel::ShowWins() {
  _winText->SetText(Localize("IDS_WINS") + " " + std::to_string(_wins));
  for (const auto& reward : _rewards) reward->SetClaimed(reward->WinStep() <= _wins);
}

void BattleProgressPanel::ShowLosses() {
  for (int64_t i = 0; i < std::ssize(_losses); i++) _losses[static_cast<size_t>(i)]->SetLost(i < _lost);
}

// The challenge is lost.
void BattleProgressPanel::SetGreyOverlay(bool isGrey) {
  for (const auto& reward : _rewards) reward->SetGrey(isGrey);
  for (const auto& text : {_winText, _lossText}) text->Tint = isGrey ? GREY : WHITE;
}

void BattleProgressPanel::EnableRewardPreview(bool isEnabled) {
  for (const auto& reward : _rewards) reward->HasPreview = isEnabled;
}

// --- What has changed

void BattleProgressPanel::TriggerWin(int64_t wins) {
  const float before = Share(std::exchange(_wins, wins));
  _pointing.Stop();
  EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::BarFill);
  Start(FillBar(before, Share(wins)));
}

Engine::Routine BattleProgressPanel::FillBar(float from, float to) {
  for (float way = 0; way < 1; way += GetWorld().Clock.Delta() / FILL_SECONDS) {
    _progressBar->SetNormalisedValue(from + (to - from) * way);
    co_await Engine::NextFrame();
  }
  _progressBar->SetNormalisedValue(to);
  const bool isRewarded = std::ranges::any_of(
      _rewards, [this](const auto& reward) { return !reward->IsClaimed() && reward->WinStep() <= _wins; });
  if (isRewarded) EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::CheckpointAchieved);
  EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::WinUpdated);
  ShowWins();
  _pointing = Start(PointOutNext());
  EventDelegate::FireUpdatePanel(true, static_cast<int32_t>(_wins));
  AnimationEnded.Raise();
}

void BattleProgressPanel::TriggerLoss(int64_t losses) {
  _pointing.Stop();
  _lost = std::min<int64_t>(losses, std::ssize(_losses));
  ShowLosses();
  SetGreyOverlay(_lost >= std::ssize(_losses));
  EventDelegate::FirePlayRewardChallengeSound(BattleProgressSound::Defeat);
  EventDelegate::FireUpdatePanel(false, 0);
  AnimationEnded.Raise();
}

void BattleProgressPanel::TriggerContinue(int64_t losses) {
  _lost = losses;
  SetGreyOverlay(false);
  EventDelegate::FireContinueSequence();
  Start(ShowLossGoAway());
}

// The mark swells, and its cross is gone when it is small again.
Engine::Routine BattleProgressPanel::ShowLossGoAway() {
  const auto index = static_cast<size_t>(_lost);
  if (index < _losses.size()) co_await Pulse(_losses[index]->Owner(), CONTINUE_SECONDS, 0.8f);
  ShowLosses();
  AnimationEnded.Raise();
}

}  // namespace Zal
