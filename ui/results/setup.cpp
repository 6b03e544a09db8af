#include "core/setup/setup.h"

#include "battle/scene/battle_controller.h"
#include "core/setup/definitions.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {

const Setup RESULTS([](Engine::World& world) {
  for (const GameMode mode : {GameMode::Undefined, GameMode::Campaign, GameMode::PvEChallenge, GameMode::Raid,
                              GameMode::Tour, GameMode::Brawl, GameMode::IOT_BATTLE})
    DefineScene<ResultLayoutController>(world, BattleController::ResultSceneOf(mode));
});

}  // namespace Zal
