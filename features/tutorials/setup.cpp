#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "commands/framework/define_command.h"
#include "commands/tutorials/tutorial_messages.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "events/settings_events.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/start_up/post_bootstrap_router.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

namespace {

std::string DroneMode() {
  const auto tutorial = DataLink<FTUEData>(FTUE::Instance().Progress().FtueDataGuid).GetNoWarning();
  return tutorial ? tutorial->DroneConfigMode.Guid : "";
}

void Lead(bool isInBattle, std::function<void()> goOn) {
  FTUE& tutorial = FTUE::Instance();
  // Nobody is there who could learn anything, or a developer has no time for it.
  Engine::World& world = Engine::World::Current();
  if (!world.Get<Engine::Device>().IsPlayerThere() ||
      world.Get<Engine::Preferences>().GetInteger("AllTutorialDisabled") != 0)
    return tutorial.Skip(std::move(goOn));
  tutorial.IsBackInBattle = isInBattle;
  tutorial.Begin(tutorial.Progress().FtueDataGuid, std::move(goOn));
}

void TakeOver(const GetFtue_Response& answer) {
  FTUE::Instance().SetFtueProgress(answer.Progress);
  if (answer.Progress.IsComplete)
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueSubStepName,
                                        std::string("FTUE previously Completed"));
}
void TakeOver(const StartFtue_Response& answer) { FTUE::Instance().SetFtueProgress(answer.Progress); }
void TakeOver(const CompleteFtue_Response& answer) {
  FTUE::Instance().SetFtueProgress(answer.Progress);
  EventDelegate::FireFTUECompleteUpdatedEvent(FTUE::Instance().IsFTUEComplete());
  EventDelegate::ReloadMap();
  EventDelegate::FireSetVisibilityInFtueEvent(true);
}
void TakeOver(const Ptr<SetTutorialState_Response>& answer) {
  EventDelegate::FireSetTutorialStateEvent(answer);
}
void TakeOver(const SetRaidTutorialDone_Response& answer) {
  PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted = answer.IsRaidTutorialDone;
  EventDelegate::FireRaidTutorialStateChangedEvent(answer.IsRaidTutorialDone);
}

}  // namespace

const Setup TUTORIALS([](Engine::World& world) {
  DefineCommand<GetFtue_Request>(world, &TakeOver);
  DefineCommand<StartFtue_Request>(world, &TakeOver);
  DefineCommand<CompleteFtueStep_Request>(
      world, {.Refused = Refusal::Unasked});  // whoever completed the step adds it to the progress
  DefineCommand<CompleteFtue_Request>(world, &TakeOver);
  DefineCommand<GetTutorials_Request>(world);
  RaiseWithAnswers<GetTutorials_Request>(world, &EventDelegate::FireTutorialsRetrievedEvent);
  DefineCommand<SetTutorialState_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<SetRaidTutorialDone_Request>(world, &TakeOver);
  DefineComposedSteps(world);
  Answer<&RunningGame::IsTutorialComplete>([] { return FTUE::Instance().IsFTUEComplete(); });
  Answer<&RunningGame::DroneModeGuid>(&DroneMode);
  FetchAtStartUp<GetTutorials_Request>(world, StartUpSave::MayFail);
  PostBootstrapRouter::Lead = &Lead;
  world.Get<MainMenuSteps>().IsPlayerLed = [] { return FTUE::Instance().IsPlaying(); };
});

}  // namespace Zal
