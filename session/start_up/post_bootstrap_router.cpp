#include "session/start_up/post_bootstrap_router.h"

#include "commands/framework/command_ids.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "session/login/login_manager.h"
#include "session/states/current_state.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

// Whether the server has been told in which language he plays.
struct SavedLanguage {
  bool IsSaved = false;
};

}  // namespace

void PostBootstrapRouter::Route(const BootstrapResult& result) {
  if (!std::exchange(Engine::World::Current().Get<SavedLanguage>().IsSaved, true))
    LoginManager::SaveLastLanguage();
  if (!Lead || RunningGame::Current().IsTutorialComplete()) return PostTutorialLogic(result);
  // A battle goes on, whoever leads the player.
  const bool isInBattle = result.HasMatchInProgress || IsAt(GameState::Battle);
  if (isInBattle) PostTutorialLogic(result);
  Lead(isInBattle, &GoToMainMenu);
}

void PostBootstrapRouter::PostTutorialLogic(const BootstrapResult& result) {
  GameStateController::LastSavedRadarType = GameStateController::RadarType::Default;
  if (result.HasMatchInProgress) return JoinMatchInProgress();
  if (IsAt(GameState::Battle) && IsWatching && IsWatching()) return;
  // What is left of the battle on the screen is on its way, and ends in its result. The main menu shows others.
  if (result.MatchEndedInfo && IsAt(GameState::Battle)) return EventDelegate::OnMatchEndedMeanwhile();
  GoToMainMenu();
}

// The answer leads into the battle, or on in it when it is on the screen already.
void PostBootstrapRouter::JoinMatchInProgress() {
  LogWrapper::Log(" PostBootstrapRouter.JoinMatchInProgress");
  EventDelegate::OnExecuteDefaultCommand(CommandIds::JOIN_MATCH);
}

void PostBootstrapRouter::GoToMainMenu() {
  LogWrapper::Log(" PostBootstrapRouter.GoToMainMenu");
  const bool isInBattle = IsAt(GameState::Battle);
  if (!isInBattle && !IsAt(GameState::Bootstrap)) return;
  if (isInBattle) LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  GameStateController::Instance().ChangeState(GameState::MainMenu,
                                              GameStateController::ThroughIntersection(isInBattle));
}

}  // namespace Zal
