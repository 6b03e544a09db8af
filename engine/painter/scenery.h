// The world behind the interface: the models that the main camera sees, lit by one sun and fading into the
// fog of the scene's render settings.
#pragma once
#include "engine/painter/drawing.h"
#include "engine/rendering/mesh.h"
#include "engine/scene/forward.h"

namespace Engine {

// Answers false when the world has no main camera.
bool AddScenery(World& world, Drawing& drawing);

// One model alone, seen from a place, on nothing: for pictures of it in the interface.
Ptr<Texture> PictureOf(const Mesh& mesh, Vector3 from, Vector3 at, float fieldOfView, int size);

}  // namespace Engine
