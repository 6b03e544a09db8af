#include "core/setup/setup.h"

#include "engine/scene/world.h"
#include "session/states/main_menu_state.h"
#include "ui/main_menu/main_menu_screen.h"

namespace Zal {

const Setup MAIN_MENU([](Engine::World& world) {
  world.Scenes.Define(MainMenu_State::SCENE, &MainMenuScreen::BuildScene);
});

}  // namespace Zal
