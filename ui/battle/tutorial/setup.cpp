#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/battle/mode_parts.h"
#include "ui/battle/tutorial/tutorial_battle_controller.h"
#include "ui/battle/tutorial/tutorial_battle_end.h"

namespace Zal {

const Setup BATTLE_TUTORIAL([](Engine::World& world) {
  // Who watches it again has nothing to tap.
  DefineBattlePart<TutorialBattleController>(world, [](const GameModeSettings& settings) {
    return settings.IsGameModeBattleTuto() && !settings.IsReplay;
  });
  DefineManager<TutorialBattleEnd>(world);
});

}  // namespace Zal
