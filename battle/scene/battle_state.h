// A battle: the scenes of its arena with the interface over them, and the content that battles need. While it lasts,
// it loads the creatures' content that the match asks for.
#pragma once
#include "battle/forward.h"
#include "session/states/game_state_controller.h"

namespace Zal {

class AssetBundleContext;
class AssetIdentifier;

class Battle_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  using Context = Engine::Ptr<AssetBundleContext>;

  void SetParameters(const Engine::Ptr<Parameters>& parameters) override;
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;

  void LoadArena(Engine::LoadMode mode);
  void GiveUp();
  void LoadAssets(const std::vector<AssetIdentifier>& assets, const std::function<void(bool)>& whenDone);
  // Keeps what these creatures need.
  void UnloadOthers(const std::vector<Engine::Ptr<UnitDescriptor>>& units);

  std::string _sceneName;        // the arena
  std::string _staticSceneName;  // the part of it that never changes, if it stands in a scene of its own
  std::string _sceneUIName;
  std::vector<Context> _additionalBundles;
  // Content that comes after the battle has been left is let go of.
  std::shared_ptr<bool> _visit;
  Engine::Listeners _listeners;
};

}  // namespace Zal
