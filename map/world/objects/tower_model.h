// How a tower of challenges looks on the map: steps, lit windows, banners, and battlements over which a crystal floats.
#pragma once
#include "engine/rendering/mesh.h"

namespace Zal::TowerModel {

Engine::Ptr<Engine::Mesh> Tower();
// It turns by itself over the tower, whose top it knows.
Engine::Ptr<Engine::Mesh> Crystal();
// In its place, what the challenge is about.
Engine::Ptr<Engine::Mesh> Flame();
Engine::Ptr<Engine::Mesh> Thorns();
Engine::Ptr<Engine::Mesh> Egg();
Engine::Ptr<Engine::Mesh> Drop();

// Around the tower's foot: a calm light before the player has begun, and sparks that rise while he is at it.
Engine::Ptr<Engine::Mesh> CalmLight();
Engine::Ptr<Engine::Mesh> RisingSparks();

}  // namespace Zal::TowerModel
