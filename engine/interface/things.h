// What an object of a screen is to the eye, told by what it has.
#pragma once
#include "engine/scene/forward.h"

namespace Engine {

// Whether an object is a thing with parts of its own, such as a card or a row, and not just a place for
// others. Screens and panels aren't.
bool IsThing(const SceneObject& object);
// Things with several parts lie on a plate, unless they have a picture of their own.
bool LiesOnPlate(const SceneObject& object);
// Things that say something and offer to do something are rows of a list.
bool IsRow(const SceneObject& object);
// Whether a backdrop covers all that lies below its screen, such as the world.
bool IsBehindScreen(const SceneObject& object);

}  // namespace Engine
