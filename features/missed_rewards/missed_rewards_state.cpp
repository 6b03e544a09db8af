#include "features/missed_rewards/missed_rewards_state.h"

#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "events/reward_events.h"
#include "features/missed_rewards/missed_reward_batch_update.h"
#include "features/missed_rewards/popup_missed_rewards.h"

namespace Zal {

void MissedRewardsState::Begin() {
  _listeners.Add(EventDelegate::MissedRewardReceived, this, &MissedRewardsState::Show);
  _isWaiting = true;
  _wait = InputBlock("Missed rewards being fetched");
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_MISSED_REWARDS);
}

void MissedRewardsState::End() {
  _isWaiting = false;
  _wait = {};
}

void MissedRewardsState::Show(const Engine::Ptr<MissedRewards>& missed) {
  if (!_isWaiting) return;
  End();
  if (missed->IsEmpty()) return Done();
  PopupMissedRewards::OpenPopup(missed, [step = weak_from_this()] { Update(step).Forget(); });
}

Engine::Task<> MissedRewardsState::Update(std::weak_ptr<BaseMainMenuSequenceState> step) {
  const Engine::Task<> updated = MissedRewardBatchUpdate::StartUpdate();
  co_await updated;
  if (const auto waiting = step.lock()) static_cast<MissedRewardsState&>(*waiting).Done();
}

}  // namespace Zal
