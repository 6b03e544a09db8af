// How supply drops look: a box that glows while it can be opened.
#pragma once
#include "engine/rendering/mesh_renderer.h"

namespace Zal::SupplyDropModels {

Engine::Ptr<Engine::Mesh> Box();
// Lies on the ground around a drop in reach.
Engine::Ptr<Engine::Mesh> Ring();
void ShowReady(Engine::MeshRenderer& box, bool isReady);

}  // namespace Zal::SupplyDropModels
