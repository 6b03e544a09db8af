#include "session/states/bootstrap_state.h"

#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.Bootstrap");
}

void Bootstrap_State::OnEnter() {
  Logger.LogDebug("Enter");
  _owner.SceneController().LoadSceneAsync(BOOTSTRAP_SCENE, Engine::LoadMode::Single);
}

void Bootstrap_State::OnExit() { Logger.LogTrace("Exit"); }

void Bootstrap_State::OnPostprocessExit() {
  if (_owner.GetNextState() == GameState::MainMenu && LoadingScreenManager::IsValid()) {
    LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  }
  _owner.SceneController().UnloadScene(BOOTSTRAP_SCENE);
}

}  // namespace Zal
