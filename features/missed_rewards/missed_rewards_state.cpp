#include "features/missed_rewards/missed_rewards_state.h"

#include "commands/framework/ask.h"
#include "core/params/callback.h"
#include "features/missed_rewards/missed_reward_batch_update.h"
#include "features/missed_rewards/popup_missed_rewards.h"

namespace Zal {

void MissedRewardsState::Begin() {
  _isWaiting = true;
  _wait = InputBlock("Missed rewards being fetched");
  const auto asked = Ask(GetMissedReward_Request());
  asked.WhenDone([this, asked, step = weak_from_this()] {
    if (!step.expired()) Show(asked.Result());
  });
}

void MissedRewardsState::End() {
  _isWaiting = false;
  _wait = {};
}

void MissedRewardsState::Show(const Engine::Ptr<GetMissedReward_Response>& answer) {
  if (!_isWaiting) return;
  End();
  if (!HasSucceeded(answer) || !answer->Missed || answer->Missed->IsEmpty()) return Done();
  PopupMissedRewards::OpenPopup(answer->Missed, Always([missed = answer->Missed, step = weak_from_this()] {
                                  Update(missed, step).Forget();
                                }));
}

Engine::Task<> MissedRewardsState::Update(Engine::Ptr<MissedRewards> seen,
                                          std::weak_ptr<BaseMainMenuSequenceState> step) {
  co_await MissedRewardBatchUpdate::StartUpdate(seen);
  if (const auto waiting = step.lock()) static_cast<MissedRewardsState&>(*waiting).Done();
}

}  // namespace Zal
