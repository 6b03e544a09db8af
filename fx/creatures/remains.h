// What is left of a fallen creature where it lay, when it is taken away: it dissolves, and is gone.
#pragma once
#include "engine/scene/scene_object.h"

namespace Zal {

void LeaveRemains(const Engine::SceneObject& creature, Engine::SceneObject& place);

}  // namespace Zal
