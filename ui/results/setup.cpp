#include "core/setup/setup.h"

#include "battle/scene/battle_controller.h"
#include "core/setup/definitions.h"
#include "features/unlocks/free_screen.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/results/battle_result_recap_controller.h"
#include "ui/results/post_battle_state.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {

const Setup RESULTS([](Engine::World& world) {
  for (const GameMode mode : {GameMode::Undefined, GameMode::Campaign, GameMode::PvEChallenge, GameMode::Raid,
                              GameMode::Tour, GameMode::Brawl, GameMode::IOT_BATTLE})
    DefineScene<ResultLayoutController>(world, BattleController::ResultSceneOf(mode));
  DefineManager<BattleResultRecapController>(world);
  DefineMainMenuStep<PostBattleState>(world);
  world.Get<MainMenuSteps>().IsResultDue = [] {
    return PostBattleState::HasMissedResult() && IsScreenFree();
  };
  world.Get<SequencedScreens>().IsDue[SequencedScreen::BattleResultRecap] = &PostBattleState::HasMissedResult;
});

}  // namespace Zal
