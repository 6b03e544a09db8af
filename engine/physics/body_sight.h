// How far away somebody sees an animated body, whose box is largely empty: its limbs and tail reach far out of it.
#pragma once
#include <optional>

#include "engine/math/ray.h"
#include "engine/scene/forward.h"

namespace Engine {

// Until a ray meets a body of the object, or of one below it, as it stands now: infinite when the ray passes them all,
// nothing when there are none.
std::optional<float> DistanceToBody(const SceneObject& object, const Ray& ray);

}  // namespace Engine
