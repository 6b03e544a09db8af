// An empty scene between two large ones, on devices that can't hold both: frees the memory of the first, and
// goes on to the second.
#pragma once
#include "session/states/game_state_controller.h"

namespace Zal {

class Intersection_State : public AbstractState<GameStateController> {
 public:
  static constexpr const char* SCENE = "Intersection";
  using AbstractState::AbstractState;

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override { return {"scene_appcommonscenesintersection"}; }
  Engine::Routine PassThrough();

  bool _isSceneLoaded = false;
  bool _isUnusedAssetsUnloaded = false;
  Engine::RoutineHandle _passage;
};

}  // namespace Zal
