#include "features/unlocks/conditional_actions.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/unlocks/unlock_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

bool IsUnlocked(Unlockable feature) { return UnlockManager::Instance().IsUnlocked(feature); }

// Answers whether the player has come far enough.
bool Unlock(Unlockable feature) {
  UnlockManager& features = UnlockManager::Instance();
  if (!features.CanUnlock(feature)) return false;
  features.Unlock(feature);
  return true;
}

void TellWhenBattlesOpen() {
  const Ptr<UnlockableData> battles = UnlockManager::Instance().DataOf(Unlockable::Battle);
  if (battles && ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_BATTLES_LATER", {battles->RequiredLevel}));
}

}  // namespace

bool LockedBattleConditionalAction::CanExecute() const { return !IsUnlocked(Unlockable::Battle); }

// In the tutorial, the tab leads there by itself.
void LockedBattleConditionalAction::Execute() {
  _listeners.Clear();
  if (RunningGame::Current().IsTutorialComplete()) {
    _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
      if (feature == Unlockable::Battle)
        EventDelegate::OnSnapToElement(MainMenuIndexes::BATTLE_INDEX, "battle_unlocked");
    });
  }
  if (Unlock(Unlockable::Battle)) return;
  EventDelegate::FireLockedBattleEvent();
  TellWhenBattlesOpen();
}

bool UnLockAEPsConditionalAction::CanExecute() const { return !IsUnlocked(Unlockable::AEPs); }
void UnLockAEPsConditionalAction::Execute() {
  if (!Unlock(Unlockable::AEPs)) EventDelegate::FireLockAEPsEvent();
}

}  // namespace Zal
