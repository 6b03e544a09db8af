#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "social/menu/social_page.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

const Setup SOCIAL_MENU([](Engine::World& world) {
  DefineManager<WayToSocialTab>(world);
  DefineScene<SocialPage>(world, MainMenuSceneManager::GUILD_SCENE_NAME);
});

}  // namespace Zal
