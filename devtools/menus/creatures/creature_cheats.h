// What the answers to developers' changes of their collection change in the running game.
#pragma once

namespace Engine {
class World;
}

namespace Zal {

void DefineCreatureCheats(Engine::World& world);
// Shows the collection, and the sheet that may be open, as the player has them now.
void ShowCreaturesAnew();

}  // namespace Zal
