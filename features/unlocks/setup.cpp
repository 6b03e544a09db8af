#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/unlocks/battle_unlock_controller.h"
#include "features/unlocks/conditional_actions.h"
#include "features/unlocks/multi_unlock_controller.h"
#include "features/unlocks/raid_unlock_controller.h"
#include "ui/main_menu/tab_actions.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

const Setup UNLOCKS([](Engine::World& world) {
  DefineManager<BattleUnlockController>(world);
  DefineManager<MultiUnlockController>(world);
  DefineManager<RaidUnlockController>(world);
  DefineTabAction<LockedBattleConditionalAction>(world, MainMenuIndexes::BATTLE_INDEX);
});

}  // namespace Zal
