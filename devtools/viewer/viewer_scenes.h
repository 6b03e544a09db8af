// The surroundings in which the viewer shows creatures: the laboratory, each arena, a street of the map, and nothing at
// all. Each is a scene of its own, without what the game does there.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/forward.h"

namespace Zal {

struct ViewerScenes {
  // The scene's own camera has the first name. The creature stands below the object of the second, where there
  // is one.
  static constexpr const char* CAMERA = "SceneCamera";
  static constexpr const char* PEDESTAL = "PedestalRotation";

  // Where the game has a camera of its own.
  static constexpr const char *LABORATORY = "Viewer_CharacterSheet", *STREET = "Viewer_Radar";

  // Makes them known, once the game's data is there, and answers their names. The first one is shown at the start.
  static std::vector<std::string> Define(Engine::World& world);
};

}  // namespace Zal
