#include "session/states/intersection_state.h"

#include "core/device/low_memory_handler.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.GameState.State.Intersection");
}

void Intersection_State::OnEnter() {
  Logger.LogDebug("Enter");
  _passage = _owner.Start(PassThrough());
}

Engine::Routine Intersection_State::PassThrough() {
  CSceneController& scenes = _owner.SceneController();
  _isSceneLoaded = _isUnusedAssetsUnloaded = false;
  // The player must get on, even if the scene is missing.
  scenes.LoadSceneAsync(SCENE, Engine::LoadMode::Single,
                        [this](bool, const std::string&) { _isSceneLoaded = true; });
  while (!_isSceneLoaded || scenes.GetWaitingToUnloadScenesCount() > 0) co_await Engine::NextFrame();

  LowMemoryHandler& memory = LowMemoryHandler::Instance();
  memory.ReleaseResources([this](bool success) {
    if (!success) Logger.LogWarning("Failed to release resources, since it's already running");
    _isUnusedAssetsUnloaded = true;
  });
  while (!_isUnusedAssetsUnloaded) co_await Engine::NextFrame();
  Logger.LogDebug("UnusedAssetsUnloaded is done");
  co_await Engine::Seconds(memory.IntersectionDelayTime);

  const Engine::Ptr<Parameters> parameters = _parameters;
  parameters->setParam(GameStateController::USE_INTERSECTION_SCENE, false);
  _owner.ChangeState(_owner.GetState(), parameters);
}

void Intersection_State::OnExit() {
  Logger.LogTrace("OnExit");
  _passage.Stop();
  _owner.SceneController().UnloadScene(SCENE);
}

}  // namespace Zal
