// What stands on the loading screen in place of the destination's symbol. The folder that knows the destination says so in its
// setup:
//
//   world.Get<LoadingPictures>().ByState[GameState::Battle] = [](Engine::SceneObject& place) { ... };
#pragma once
#include <functional>
#include <map>

#include "engine/scene/scene_object.h"
#include "events/game_state.h"

namespace Zal {

struct LoadingPictures {
  // Fills the place, which may still hold the last picture. Answers whether there is anything to be seen.
  using Show = std::function<bool(Engine::SceneObject& place)>;
  std::map<GameState, Show> ByState;
};

}  // namespace Zal
