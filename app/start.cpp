#include "app/start.h"

#include "app/start_screen.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Zal {

void StartGame(Engine::World& world, const Options& options) {
  Engine::Directories folders = options.Home.empty()
                                    ? Engine::Directories::OfThisUser("assets", "fenrix")
                                    : Engine::Directories::Below("assets", Engine::Folder(options.Home));
  const std::string preferences = folders.Persistent.PathOf("preferences");
  world.Set(std::make_shared<Engine::Directories>(std::move(folders)));
  world.Set(std::make_shared<Engine::Preferences>(preferences));
  world.Get<Engine::Device>().FollowThisMachine(world.Get<Engine::Preferences>());
  Engine::InterfaceSystem::Start(world);
  Engine::Instantiate(Engine::Template<StartScreen>());
}

}  // namespace Zal
