// Finds texts that say what their field is called, since nobody gave them anything else to say.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/forward.h"

namespace Engine {

// The names of the shown ones, each below that of its screen. Tests ask where texts aren't English: there, a field's
// name may be the right word.
std::vector<std::string> UntoldLabels(World& world);

}  // namespace Engine
