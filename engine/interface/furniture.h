// Completes templates without authored art: what belongs to the interface gets rectangles, buttons get a
// shape and a label, and scroll views something to hold them by.
#pragma once
#include "engine/scene/forward.h"

namespace Engine {

// Templates without interface stay as they are. Where the root is no part of it, and something has a body in the
// world, only the parts that belong to the interface are touched.
void FurnishTemplate(SceneObject& root);

}  // namespace Engine
