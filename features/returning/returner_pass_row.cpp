#include "features/returning/returner_pass_row.h"

#include <cmath>
#include <numbers>

#include "analytics/hub/tracking_words.h"
#include "base/values/text.h"
#include "commands/returning/returner_pass_messages.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "events/store_events.h"

namespace Zal {

namespace {

const std::string& GuidOf(const WBReturnerPass& pass, PassTrack track) {
  return track == PassTrack::Free ? pass.FreeRewardTrackGuid : pass.PaidRewardTrackGuid;
}

}  // namespace

StepInterest ReturnerPassRow::InterestOf(const WBReturnerPass& pass, int32_t step) {
  if (pass.CanCollect(pass.FreeRewardTrackGuid, step) || pass.CanCollect(pass.PaidRewardTrackGuid, step))
    return StepInterest::Collectable;
  const auto isPrecious = [&](const std::string& track, const std::map<std::string, bool>& collected) {
    const RewardStep* const given = pass.FindStep(track, step);
    return given && given->HighValue && !collected.contains(std::to_string(step)) &&
           pass.HasSomethingNew(track, step);
  };
  if (isPrecious(pass.PaidRewardTrackGuid, pass.PaidRewardsCollected)) return StepInterest::Precious;
  if (step == pass.CurrentStepIndex) return StepInterest::Next;
  return isPrecious(pass.FreeRewardTrackGuid, pass.FreeRewardsCollected) ? StepInterest::Precious
                                                                         : StepInterest::None;
}

Ptr<RewardData> ReturnerPassRow::TreasureOf(const WBReturnerPass& pass, int32_t step) {
  for (const std::string& track : {pass.PaidRewardTrackGuid, pass.FreeRewardTrackGuid}) {
    const RewardStep* const given = pass.FindStep(track, step);
    if (given && given->HighValue && pass.HasSomethingNew(track, step)) return given->Reward.GetNoWarning();
  }
  return nullptr;
}

void ReturnerPassRow::Show(const WBReturnerPass& pass, int32_t step) {
  _step = step;
  ShowReward(pass, PassTrack::Free);
  ShowReward(pass, PassTrack::Paid);
}

void ReturnerPassRow::ShowReward(const WBReturnerPass& pass, PassTrack track) {
  CollectableReward& cell = *RewardOf(track);
  const RewardStep* const given = pass.FindStep(GuidOf(pass, track), _step);
  cell.Owner().SetActive(given);
  if (!given) return;
  const auto& collected = track == PassTrack::Free ? pass.FreeRewardsCollected : pass.PaidRewardsCollected;
  cell.LockedText = "IDS_RETURNER_LOCKED";
  cell.AheadText = "IDS_PASS_REWARD_LOCKED";
  cell.Show(RewardItemValue(given->Quantity, given->Reward.GetNoWarning()),
            {.IsPast = collected.contains(std::to_string(_step)),
             .Place = {TrackingContextType::WelcomeBack, TrackingSubContextType::ReturnerPass,
                       pass.PlayerInitialLevel}});
  cell.OnCollect([guid = GuidOf(pass, track), step = _step] {
    CollectReturnerPassReward_Request request;
    request.RewardTrackGuid = guid;
    request.RewardIndex = step;
    return request;
  });
}

void ReturnerPassRow::Refresh(const WBReturnerPass& pass) {
  using State = CollectableReward::RewardState;
  for (const PassTrack track : {PassTrack::Free, PassTrack::Paid}) {
    const auto& collected = track == PassTrack::Free ? pass.FreeRewardsCollected : pass.PaidRewardsCollected;
    const State state = collected.contains(std::to_string(_step))           ? State::Collected
                        : track == PassTrack::Paid && !pass.PlayerOwnsPass  ? State::Locked
                        : !pass.HasSomethingNew(GuidOf(pass, track), _step) ? State::Collected
                        : pass.CanCollect(GuidOf(pass, track), _step)       ? State::ReadyToCollect
                                                                            : State::Available;
    if (RewardOf(track)->GetState() != state) {
      RewardOf(track)->SetState(state);
      EventDelegate::FireReturnerPassRewardStateChangedEvent(_step);
    }
    const RewardStep* const given = pass.FindStep(GuidOf(pass, track), _step);
    Highlight(track, given && given->HighValue && state != State::Collected);
  }
  ShowNumber(Localize("IDS_PASS_STEP", {_step + 1}), _step < pass.CurrentStepIndex);
}

void ReturnerPassRow::Celebrate() {
  constexpr float SECONDS = 0.9f, GROWTH = 0.12f;
  Start(Animate(SECONDS, Easing::Linear, [this](float progress) {
    const float scale = 1 + GROWTH * std::sin(progress * std::numbers::pi_v<float>);
    Owner().LocalScale = {scale, scale, 1};
  }));
}

}  // namespace Zal
