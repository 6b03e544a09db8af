#include "core/setup/setup.h"

#include "commands/framework/command_ids.h"
#include "events/player_events.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/tutorial_interface_manager.h"
#include "session/player/game_answers.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup TUTORIALS([](Engine::World& world) {
  DefineCommands<TutorialInterfaceManager>(world);
  Answer<&RunningGame::IsTutorialComplete>([] { return FTUE::Instance().IsFTUEComplete(); });
  FetchAtStartUp(world, CommandIds::GET_TUTORIALS, EventDelegate::TutorialsRetrievedEvent);
});

}  // namespace Zal
