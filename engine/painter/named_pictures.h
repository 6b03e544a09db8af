// Pictures of what names speak of, such as a coin for "_coinsIcon". The game knows them; where it has none, a symbol is
// painted.
#pragma once
#include <functional>
#include <string>

#include "engine/rendering/sprite.h"

namespace Engine {

struct NamedPictures {
  std::function<Ptr<Sprite>(const std::string& name)> Find = [](const std::string&) { return nullptr; };
};

}  // namespace Engine
