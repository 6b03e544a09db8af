// How things on the map look: supply drops, which are grey until they can be opened again, and dens.
#pragma once
#include "engine/rendering/mesh_renderer.h"

namespace Zal::SupplyDropModels {

Engine::Ptr<Engine::Mesh> Box();
// Of a live event: it has come by no parachute.
Engine::Ptr<Engine::Mesh> Chest();
// Lie on the ground around a drop in reach: one that can be opened, and one that must wait.
Engine::Ptr<Engine::Mesh> Ring();
Engine::Ptr<Engine::Mesh> WaitingRing();
// A heap of stones and moss, in which creatures live while a live event lasts.
Engine::Ptr<Engine::Mesh> Den();
// Stands over the roofs and points down.
Engine::Ptr<Engine::Mesh> Pointer();
void ShowReady(Engine::MeshRenderer& box, bool isReady);

}  // namespace Zal::SupplyDropModels
