// A battle pass has come that the player bought elsewhere: its card flies to the pass's button on the map, which shines.
// Nothing happens while the button isn't there.
#pragma once
#include "engine/scene/routine.h"
#include "engine/scene/world.h"

namespace Zal {

Engine::Routine ShowPassArrival(Engine::World& world);

}  // namespace Zal
