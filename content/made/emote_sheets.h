// Pictures of emotes: a symbol in all the places that it goes through while it moves, in rows from the top. The emotes' records
// say how they are laid out, by what stands here.
#pragma once
#include <string>
#include <unordered_map>

#include "engine/rendering/sprite.h"
#include "engine/scene/forward.h"

namespace Zal {

class EmoteSheets {
 public:
  static constexpr int SIDE = 128, COLUMNS = 4, ROWS = 3;  // of a frame, in pixels; frames

  explicit EmoteSheets(Engine::World& world) : _world(world) {}
  // None for what isn't an emote: their names begin with "emote_".
  Engine::Ptr<Engine::Sprite> Of(const std::string& name);

 private:
  Engine::Ptr<Engine::Sprite> Paint(const std::string& name);

  Engine::World& _world;
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> _known;
};

}  // namespace Zal
