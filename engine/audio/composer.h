// Writes music: a calm piece without an end, always the same for a name. Words in the name say its mood: "Music_Menu",
// "Music_Map_Night", "Music_Boss".
#pragma once
#include <string>

#include "engine/audio/score.h"

namespace Engine {

Score Compose(const std::string& name);

}  // namespace Engine
