// Arenas as the players of the lower side will see them, for screens that speak of them:
//
//   picture->Sprite = world.Get<ArenaPictures>().Of(arena->ArenaSceneName);
#pragma once
#include <string>
#include <unordered_map>

#include "engine/rendering/sprite.h"

namespace Zal {

class ArenaPictures {
 public:
  // By the name of the arena's scene. Made when it is first asked for.
  Engine::Ptr<Engine::Sprite> Of(const std::string& arena);

 private:
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> _known;
};

}  // namespace Zal
