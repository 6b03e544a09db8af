#include "core/setup/setup.h"

#include "engine/scene/world.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/main_menu/main_menu_state.h"

namespace Zal {

const Setup MAIN_MENU([](Engine::World& world) {
  DefineGameState<MainMenu_State>(world, GameState::MainMenu);
  world.Scenes.Define(MainMenu_State::SCENE, &MainMenuScreen::BuildScene);
});

}  // namespace Zal
