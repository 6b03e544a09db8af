// Pictures of goods, made of models when they are first asked for:
//
//   icon->Sprite = world.Get<ItemPictures>().Of("store_gems_sack");
#pragma once
#include <string>
#include <unordered_map>

#include "engine/rendering/sprite.h"

namespace Zal {

class ItemPictures {
 public:
  // None for what isn't a good.
  Engine::Ptr<Engine::Sprite> Of(const std::string& name);

 private:
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> _known;
};

}  // namespace Zal
