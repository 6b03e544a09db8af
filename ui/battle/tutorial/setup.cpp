#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/battle/mode_parts.h"
#include "ui/battle/tutorial/tutorial_battle_controller.h"
#include "ui/battle/tutorial/tutorial_battle_end.h"

namespace Zal {

const Setup BATTLE_TUTORIAL([](Engine::World& world) {
  DefineBattlePart<TutorialBattleController>(world, &GameModeSettings::IsGameModeBattleTuto);
  DefineManager<TutorialBattleEnd>(world);
});

}  // namespace Zal
