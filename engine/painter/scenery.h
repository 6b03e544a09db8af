// The world behind the interface: its models and lines, lit by one sun and fading into the fog of the scene's
// render settings.
#pragma once
#include "engine/painter/eye.h"
#include "engine/rendering/forward.h"
#include "engine/rendering/material.h"
#include "engine/rendering/mesh.h"

namespace Engine {

void AddScenery(World& world, const Eye& eye, Drawing& drawing);

// What an eye sees of one model as its bones hold it, three corners for each triangle: for models in the interface.
std::vector<SeenCorner> SeeModel(const SkinnedRenderer& model, const Eye& eye);

// One model alone, seen from a place, on nothing: for pictures of it in the interface.
Ptr<Texture> PictureOf(const Mesh& mesh, Vector3 from, Vector3 at, float fieldOfView, int size,
                       const Material& skin = {});

}  // namespace Engine
