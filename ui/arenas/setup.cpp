#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/arenas/arena_info_screen.h"
#include "ui/arenas/arena_info_state.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/arenas/loading_arena.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/shell/loading_picture.h"

namespace Zal {

const Setup ARENAS([](Engine::World& world) {
  DefineGameState<ArenaInfo_State>(world, GameState::ArenaInfo);
  DefineScene<ArenaInfoScreen, ArenaInfoUnlockController>(world, ArenaInfoScreen::SCENE);
  DefineManager<ArenaUnlockFlow>(world);
  world.Get<LoadingPictures>().ByState[GameState::Battle] = &LoadingArena::ShowAt;
  world.Get<SequencedScreens>().IsDue[SequencedScreen::ArenaUnlock] = &ArenaUnlockFlow::IsDue;
});

}  // namespace Zal
