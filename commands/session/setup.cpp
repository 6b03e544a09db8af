#include "core/setup/setup.h"

#include "commands/session/game_settings.h"
#include "commands/session/global_interface_manager.h"
#include "commands/session/version_check.h"
#include "events/settings_events.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup SESSION_COMMANDS([](Engine::World& world) {
  DefineCommands<GlobalInterfaceManager>(world);
  DefineCommands<SettingInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_GAME_SETTING, EventDelegate::GameSettingSaveRetrieved);
  world.Get<InterfaceManagers>().Make.push_back([&world](const CommandServices& services) {
    return std::make_unique<VersionCheckInterfaceManager>(services, world.Get<CheckedCommands>());
  });
});

}  // namespace Zal
