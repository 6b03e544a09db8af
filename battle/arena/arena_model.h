// The ground that battles take place on: a round floor between banners, woods and mountains, in the colours of its
// arena.
#pragma once
#include <vector>

#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// What stands around the floor, besides rocks.
enum class Growth { Pines, Trees, Palms, Cacti, Columns, Mushrooms };

struct ArenaColours {
  Engine::Colour Floor, Ring, Ground, Stone, Tree, Sky, Haze;
  Growth Growing = Growth::Pines;
  Engine::Colour Air;  // of what floats in it
  bool DoesAirFall = false;
  bool HasLightning = false;

  // By the name of the arena's scene.
  static ArenaColours Of(const std::string& arena);
};

// All of it in one piece, for pictures.
Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours);

// What the wind moves is apart from the rest: clouds drift around the board, and banners swing at their poles.
class ArenaLand : public Engine::Component {
 public:
  void Show(const ArenaColours& colours);

 private:
  void OnFrame() override;
  void ClearView(Engine::Vector3 eye);

  Engine::Ref<Engine::SceneObject> _clouds;
  std::vector<Engine::Ref<Engine::SceneObject>> _banners;
};

}  // namespace Zal
