// Finds texts that say what their field is called, since nobody gave them anything else to say.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/forward.h"

namespace Engine {

// The paths of the shown ones, each with its text. Tests ask where texts aren't English: in English, a field's name may
// be the right word.
std::vector<std::string> UntoldLabels(World& world);

}  // namespace Engine
