#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "social/friends/friend_news.h"
#include "social/friends/friends_page.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

const Setup FRIENDS([](Engine::World& world) {
  DefineManager<FriendNews>(world);
  DefineScene<FriendsPage>(world, MainMenuSceneManager::GUILD_SCENE_NAME);
});

}  // namespace Zal
