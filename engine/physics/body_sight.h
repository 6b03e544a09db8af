// How far away somebody sees what is drawn of an object, where a collider alone is too coarse.
#pragma once
#include <optional>

#include "engine/math/ray.h"
#include "engine/scene/forward.h"

namespace Engine {

// Until a ray meets a solid model of the object, or of one below it: infinite when it passes all of them, nothing when
// there are none. Shadows, rings and other thin colours on the ground are no bodies.
std::optional<float> DistanceToBody(const SceneObject& object, const Ray& ray);

}  // namespace Engine
