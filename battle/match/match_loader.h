// Loads a battle: its scenes through the game state, then the creatures' content, one batch after the other. What fails is
// asked for again for a few seconds, in all, then the battle begins without it: the server doesn't wait for ever.
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "core/params/parameter_key.h"
#include "data/framework/asset_identifier.h"
#include "engine/core/listeners.h"

namespace Zal {

class MatchLoader {
 public:
  static constexpr const char* UI_SCENE = "Battle_UI";
  // What the game state of battles is told.
  static constexpr Key<std::string> SCENE = "Scene", STATIC_SCENE = "StaticScene",
                                    INTERFACE_SCENE = "SceneUI";
  // What comes in the background doesn't hold up the battle.
  enum class Priority : int32_t { Main, Additive, BackGround };

  MatchLoader();

  // Without a static scene, its name is empty.
  void LoadBattleScene(const std::string& sceneName, const std::string& staticSceneName);
  void LoadAssets(std::vector<AssetIdentifier> assets, Priority priority);
  // Once a frame.
  void Update();
  bool AreAllAssetsLoaded() const;

 private:
  struct Batch {
    Zal::MatchLoader::Priority Priority;
    std::vector<AssetIdentifier> Assets;
  };

  void OnLoaded(bool success);

  std::vector<std::string> _loadingScenes;
  std::deque<Batch> _batches;
  bool _isLoading = false;
  double _waited = 0;  // seconds, for all batches
  double _pause = 0;   // until the first one is asked for again
  std::shared_ptr<bool> _isAlive = std::make_shared<bool>(true);
  Engine::Listeners _listeners;
};

}  // namespace Zal
