// For states that need much memory beside what is loaded already.
#pragma once
#include <functional>

#include "engine/scene/component.h"

namespace Zal {

// Frees unused content on small devices, and then goes on; on others it goes on at once. Who no longer wants
// to go on stops the routine.
Engine::RoutineHandle ReleaseMemoryFirst(Engine::Component& owner, std::function<void()> goOn);

}  // namespace Zal
