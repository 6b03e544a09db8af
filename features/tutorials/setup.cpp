#include "core/setup/setup.h"

#include "commands/framework/command_ids.h"
#include "engine/device/device.h"
#include "events/player_events.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/tutorial_interface_manager.h"
#include "session/login/post_bootstrap_router.h"
#include "session/player/game_answers.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

namespace {

std::string DroneMode() {
  const auto tutorial = DataLink<FTUEData>(FTUE::Instance().Progress().FtueDataGuid).GetNoWarning();
  return tutorial ? tutorial->DroneConfigMode.Guid : "";
}

void Lead(bool isInBattle, std::function<void()> goOn) {
  FTUE& tutorial = FTUE::Instance();
  // Nobody is there who could learn anything.
  if (Engine::World::Current().Get<Engine::Device>().TestLab.IsRunning())
    return tutorial.Skip(std::move(goOn));
  tutorial.IsBackInBattle = isInBattle;
  tutorial.Begin(tutorial.Progress().FtueDataGuid, std::move(goOn));
}

}  // namespace

const Setup TUTORIALS([](Engine::World& world) {
  DefineCommands<TutorialInterfaceManager>(world);
  DefineComposedSteps(world);
  Answer<&RunningGame::IsTutorialComplete>([] { return FTUE::Instance().IsFTUEComplete(); });
  Answer<&RunningGame::DroneModeGuid>(&DroneMode);
  FetchAtStartUp(world, CommandIds::GET_TUTORIALS, EventDelegate::TutorialsRetrievedEvent);
  PostBootstrapRouter::Lead = &Lead;
  world.Get<MainMenuSteps>().IsPlayerLed = [] { return FTUE::Instance().IsPlaying(); };
});

}  // namespace Zal
