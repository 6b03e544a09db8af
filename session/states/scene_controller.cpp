#include "session/states/scene_controller.h"

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"

namespace Zal {

CSceneController::CSceneController(Engine::Scenes& scenes) : _scenes(scenes) {
  _listeners.Add(_scenes.Unloaded,
                 [this](const std::string& name) { std::erase(_waitingToUnloadScenes, name); });
}

void CSceneController::LoadSceneAsync(const std::string& sceneName, LoadMode mode, OnSceneLoaded callback) {
  if (IsSceneLoaded(sceneName)) return;
  if (mode == LoadMode::Single) _loadedScenes.clear();
  _loadedScenes.push_back(sceneName);
  const Engine::Task<Engine::Scene*> load = _scenes.Load(sceneName, mode);
  load.WhenDone([this, load, sceneName, callback = std::move(callback)] {
    if (!load.IsSuccessful()) {
      std::erase(_loadedScenes, sceneName);
      std::erase(_waitingToUnloadScenes, sceneName);
      LogWrapper::LogError("The scene " + sceneName + " can't be loaded.");
    } else if (Engine::Contains(_waitingToUnloadScenes, sceneName)) {
      UnloadNow(sceneName);
    }
    if (callback) callback(load.IsSuccessful(), sceneName);
  });
}

void CSceneController::UnloadScene(const std::string& sceneName) {
  if (std::erase(_loadedScenes, sceneName) == 0) return;
  _waitingToUnloadScenes.push_back(sceneName);
  // One that is still on its way is unloaded once it is there.
  if (_scenes.Find(sceneName)) UnloadNow(sceneName);
}

void CSceneController::UnloadNow(const std::string& sceneName) {
  _scenes.Unload(sceneName).WhenDone([this, sceneName] { std::erase(_waitingToUnloadScenes, sceneName); });
}

bool CSceneController::IsSceneLoaded(const std::string& sceneName) const {
  return Engine::Contains(_loadedScenes, sceneName);
}

}  // namespace Zal
