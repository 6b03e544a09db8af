#include "features/unlocks/battle_unlock_controller.h"

#include "data/records/features/unlockable_data.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "features/unlocks/battle_unlock_animation.h"
#include "features/unlocks/free_screen.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

void BattleUnlockController::OnCreated() {
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable feature) {
    if (feature == Unlockable::Battle && !ScrollRectSnap::IsAt(MainMenuIndexes::BATTLE_INDEX))
      Start(Announce());
  });
  // Who finds them himself needn't be told.
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    if (page == MainMenuScene::Battle) StopRoutines();
  });
}

Engine::Routine BattleUnlockController::Announce() {
  Engine::Routine waiting = WaitForFreeScreen(FIRST_LOOK, &IsMapFree);  // new players can fight at once
  co_await std::move(waiting);
  BattleUnlockAnimation::Show(Engine::Template<BattleUnlockAnimation>(), nullptr);
}

}  // namespace Zal
