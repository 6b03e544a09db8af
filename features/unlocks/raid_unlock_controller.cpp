#include "features/unlocks/raid_unlock_controller.h"

#include "data/records/features/unlockable_data.h"
#include "events/player_events.h"
#include "features/unlocks/free_screen.h"
#include "ui/popups/progression/popup_raid_unlock_animation.h"

namespace Zal {

void RaidUnlockController::OnCreated() {
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable feature) {
    if (feature == Unlockable::Raid) Start(Announce());
  });
}

Engine::Routine RaidUnlockController::Announce() {
  co_await WaitForFreeScreen();
  PopupManager::Instance().Show(PopupRaidUnlockAnimation::POPUP_ID);
}

}  // namespace Zal
