#include "core/setup/setup.h"

#include "battle/match/match_loader.h"
#include "core/setup/definitions.h"
#include "ui/battle/battle_ui_controller.h"

namespace Zal {

const Setup BATTLE_UI([](Engine::World& world) {
  DefineScene<BattleUiController>(world, MatchLoader::UI_SCENE);
});

}  // namespace Zal
