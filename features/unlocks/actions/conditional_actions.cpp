#include "features/unlocks/actions/conditional_actions.h"

#include "data/framework/running_game.h"
#include "events/shell_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr const char* NOTIFICATIONS_POPUP = "PopupAcceptPushNotifications";

bool IsUnlocked(Unlockable feature) { return UnlockManager::Instance().IsUnlocked(feature); }

// Answers whether the player has come far enough.
bool Unlock(Unlockable feature) {
  UnlockManager& features = UnlockManager::Instance();
  if (!features.CanUnlock(feature)) return false;
  features.Unlock(feature);
  return true;
}

}  // namespace

bool LockedBattleConditionalAction::CanExecute() const { return !IsUnlocked(Unlockable::Battle); }
void LockedBattleConditionalAction::Execute() {
  if (!Unlock(Unlockable::Battle)) EventDelegate::FireLockedBattleEvent();
}

bool UnLockAEPsConditionalAction::CanExecute() const { return !IsUnlocked(Unlockable::AEPs); }
void UnLockAEPsConditionalAction::Execute() {
  if (!Unlock(Unlockable::AEPs)) EventDelegate::FireLockAEPsEvent();
}

bool ShowAEPStoreSectionConditionalAction::CanExecute() const { return IsUnlocked(Unlockable::AEPs); }

bool NotificationShownConditionalAction::CanExecute() const {
  if (RunningGame::Current().IsChild() ||
      PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked)
    return false;
  if (!RewardCollectController::IsValid()) return true;
  const RewardCollectController& rewards = RewardCollectController::Instance();
  return !rewards.IsCollecting() && !rewards.HasRewardToCollect();
}
void NotificationShownConditionalAction::Execute() { PopupManager::Instance().Show(NOTIFICATIONS_POPUP); }

}  // namespace Zal
