#include "features/main_menu/simple_steps.h"

#include "battle/match/match_controller.h"
#include "events/game_state_events.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "features/mailbox/mailbox_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/states/game_state_controller.h"
#include "ui/arenas/arena_info_unlock_controller.h"

namespace Zal {

void CollectCachedRewardState::Begin() {
  RewardCollectController& rewards = RewardCollectController::Instance();
  if (!rewards.HasRewardToCollect()) return OnCollected();
  rewards.CollectAllRewards([this, step = weak_from_this()] {
    if (const auto waiting = step.lock()) OnCollected();
  });
}

void CollectCachedRewardState::OnCollected() {
  EventDelegate::FireAllRewardsCollected();
  Done();
}

void InventoryState::Begin() {
  EventDelegate::FireInitInventory();
  EventDelegate::FireEnableInventory(true);
  Done();
}

void MailState::Begin() {
  MailboxController::Instance().RefreshMailBoxForLocalMails();
  EventDelegate::FireRefreshMailBoxView();
  Done();
}

void GrowthGuideState::Begin() {
  EventDelegate::FireStartUpdateGrowthGuideSaveEvent();
  Done();
}

void ArenaUnlockState::Begin() {
  const bool isShown = EventDelegate::TriggerArenaUnlockFlow.HasHandlers();
  if (!isShown || !HasNewArena()) return Done();
  EventDelegate::FireTriggerArenaUnlockFlow();
}

// A new player's first arena waits for his first battle there.
bool ArenaUnlockState::HasNewArena() {
  if (GameStateController::Instance().GetPreviousState() != GameState::Battle) return false;
  const GameMode mode = MatchController::IsValid() ? MatchController::Instance().Settings.PreviousGameMode
                                                   : GameMode::Undefined;
  const bool wasInArena = mode == GameMode::Pvp_Legacy || mode == GameMode::Seasonal;
  return wasInArena ? ArenaUnlockFlow::IsNeeded() : ArenaUnlockFlow::IsDue();
}

}  // namespace Zal
