// Arranges screens without authored art, so that they can be seen and used: parts stand in rows, nothing
// covers anything else, and what doesn't fit is made smaller. Whatever code moves or sizes itself is left
// alone from then on.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Engine {

// Gives a new template its first sizes and places.
void ArrangeTemplate(SceneObject& root);
// Places everything active that came from such templates.
void ArrangeAutomatically(World& world);

// Words for the name of a field or object, as in "ok button" for "_okButton".
std::string ReadableName(std::string_view name);

}  // namespace Engine
