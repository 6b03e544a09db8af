// Loads each sprite once and gives it to everybody who has asked for it. Main thread only.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "data/framework/asset_identifier.h"
#include "engine/rendering/sprite.h"

namespace Zal {

class SpriteProvider {
 public:
  using Callback = std::function<void(const Engine::Ptr<Engine::Sprite>&)>;

  // Calls back at once with a sprite that is there, else when it is loaded: with none when it can't be, or
  // when no sprite is asked for. A sprite that failed is tried anew when it is next asked for.
  void GetSprite(const std::optional<AssetIdentifier>& asset, Callback callback);

 private:
  struct Shared {
    std::unordered_map<AssetIdentifier, Engine::Ptr<Engine::Sprite>> Loaded;
    std::unordered_map<AssetIdentifier, std::vector<Callback>> Waiting;
  };
  // Loads may end after the provider.
  std::shared_ptr<Shared> _shared = std::make_shared<Shared>();
};

}  // namespace Zal
