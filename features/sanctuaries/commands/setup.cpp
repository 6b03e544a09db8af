#include "core/setup/setup.h"

#include "commands/session/version_check.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/commands/sanctuary_interface_manager.h"
#include "features/sanctuaries/commands/sanctuary_save.h"
#include "features/sanctuaries/commands/sanctuary_storage.h"
#include "session/player/game_answers.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup SANCTUARY_COMMANDS([](Engine::World& world) {
  DefineCommands<SanctuaryInterfaceManager>(world);
  DefineCheckedCommand<SanctuaryRequestStorage_Dispatcher>(world);
  DefineCheckedCommand<SanctuaryRequestBatchStorage_Dispatcher>(world);
  FetchAtStartUp(world, CommandIds::SANCTUARY_GET_PLAYER_SAVE, EventDelegate::SanctuarySaveRetrieved,
                 "OnSanctuarySaveRetrieved");
  Answer<&RunningGame::IsInSanctuary>(
      [](const std::string& species) { return SanctuaryManager::IsCreatureInSanctuary(species); });
});

}  // namespace Zal
