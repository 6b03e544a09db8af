// What fields marked OnSameObject refer to: another component of the same object.
#pragma once
#include "engine/fields/value_type.h"
#include "engine/scene/forward.h"

namespace Engine {

// Points the reference to the first one that fits. Answers whether there is any.
bool FindCompanion(const Component& component, Value reference);
// Does so for all such fields that nothing has set.
void FindCompanions(Component& component);

}  // namespace Engine
