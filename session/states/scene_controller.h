// Loads and unloads the scenes of the game states, and knows which ones they have. Main thread only.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/listeners.h"
#include "engine/scene/scene.h"

namespace Zal {

class CSceneController {
 public:
  using LoadMode = Engine::LoadMode;
  using OnSceneLoaded = std::function<void(bool success, const std::string& sceneName)>;

  explicit CSceneController(Engine::Scenes& scenes);

  // Nothing happens, and nobody is called back, for a scene that is loaded or about to be.
  void LoadSceneAsync(const std::string& sceneName, LoadMode mode, OnSceneLoaded callback = nullptr);
  // Nothing happens for a scene that wasn't loaded here.
  void UnloadScene(const std::string& sceneName);
  bool IsSceneLoaded(const std::string& sceneName) const;
  size_t GetWaitingToUnloadScenesCount() const { return _waitingToUnloadScenes.size(); }

 private:
  void UnloadNow(const std::string& sceneName);

  Engine::Scenes& _scenes;
  std::vector<std::string> _loadedScenes;
  std::vector<std::string> _waitingToUnloadScenes;
  Engine::Listeners _listeners;
};

}  // namespace Zal
