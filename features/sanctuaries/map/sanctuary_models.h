// How a sanctuary looks on the map: a round garden behind a fence, which is green while it is open.
#pragma once
#include "engine/rendering/mesh_renderer.h"

namespace Zal::SanctuaryModels {

inline constexpr float HEIGHT = 15;  // of the hill on which it lies

// From afar, nobody sees what is small in it.
enum class Sight { Near, Far };
Engine::Ptr<Engine::Mesh> Garden(Sight sight = Sight::Near);
// Lies on the ground around one in reach.
Engine::Ptr<Engine::Mesh> Ring();
// Stands beside one in which the player has a creature.
Engine::Ptr<Engine::Mesh> Flag();
void ShowOpen(Engine::MeshRenderer& garden, bool isOpen);

}  // namespace Zal::SanctuaryModels
