// Content without authored art. Every content bundle that the package lacks is there all the same, and gives
// any asset that it is asked for, by what its name says: the template or scene that code has defined, the
// model or portrait of a species, a symbol. What no name says is logged once, and gets a stand-in that can be
// seen.
//
//   LoadAssetAsync<Engine::SceneObject>(AssetIdentifier("global", "mossback.object"), ...)  // its model
//   LoadAssetAsync<Engine::Sprite>(AssetIdentifier("global", "mossback.png"), ...)          // its head
//   LoadAssetAsync<Engine::Sprite>(AssetIdentifier("global", "Icon_Coin.png"), ...)         // a coin
//   LoadAssetAsync<RewardCell>(AssetIdentifier("appcommon", "Cell.object"), ...)            //
//   Template<RewardCell>
#pragma once
#include "engine/scene/forward.h"

namespace Zal {

// From now on, in this world.
void AddMadeContent(Engine::World& world);

}  // namespace Zal
