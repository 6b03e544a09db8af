// Small movements that widgets and popups share.
#pragma once
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// The part springs up to its size after a while.
Engine::Routine PopIn(Engine::Ref<Engine::SceneObject> part, float delay = 0);
// The part swells and comes back.
Engine::Routine Pulse(Engine::Ref<Engine::SceneObject> part, float seconds, float growth);

}  // namespace Zal
