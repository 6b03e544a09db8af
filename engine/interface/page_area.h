// The part of the screen that no cutout and no rounded corner covers: all canvases on the screen lie in it. An
// Image that fills it is painted up to the edges of the screen, so that no strip of something else is seen beside it.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Engine {

// In reference units.
Rectangle PageArea(World& world);

}  // namespace Engine
