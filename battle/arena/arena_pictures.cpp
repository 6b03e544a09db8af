#include "battle/arena/arena_pictures.h"

#include "battle/arena/arena_model.h"
#include "engine/painter/scenery.h"

namespace Zal {

Engine::Ptr<Engine::Sprite> ArenaPictures::Of(const std::string& arena) {
  Engine::Ptr<Engine::Sprite>& sprite = _known[arena];
  if (sprite) return sprite;
  constexpr int SIZE = 720;
  const auto picture =
      Engine::PictureOf(*MakeArena(ArenaColours::Of(arena)), {5, 9.5f, -19}, {-0.3f, 2.5f, 0}, 48, SIZE);
  sprite = Engine::New<Engine::Sprite>(arena, picture, Engine::Rectangle{0, 0, SIZE, SIZE});
  return sprite;
}

}  // namespace Zal
