// Finds objects by name below another, and waits for animations.
#pragma once
#include <string>
#include <string_view>

#include "engine/scene/ref.h"
#include "engine/scene/routine.h"

namespace Engine {
class Animator;
}

namespace Orvex {

// The object itself or the first one of this name below it, depth first, inactive ones included.
Engine::Ref<Engine::SceneObject> FindObject(Engine::SceneObject& parent, std::string_view name);

// Whether the animator is in this state and hasn't come to the end of its first run.
bool IsStateRunning(const Engine::Animator& animator, const std::string& state);
// Ends when the state doesn't run, or the animator is gone.
Engine::Routine WaitForStateEnd(Engine::Ref<Engine::Animator> animator, std::string state);

}  // namespace Orvex
