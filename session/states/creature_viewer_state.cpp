#include "session/states/creature_viewer_state.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.CreatureViewer");
constexpr const char* SCENE = "CreatureViewerStartup";
}  // namespace

void CreatureViewer_State::OnEnter() {
  Logger.LogDebug("Enter");
  _owner.SceneController().LoadSceneAsync(SCENE, Engine::LoadMode::Single);
}

void CreatureViewer_State::OnExit() {
  Logger.LogTrace("OnExit");
  _owner.SceneController().UnloadScene(SCENE);
}

std::vector<std::string> CreatureViewer_State::GetBundlesToLoad() {
  return {"scene_creatureviewerscenescreatureviewerstartup"};
}

}  // namespace Zal
