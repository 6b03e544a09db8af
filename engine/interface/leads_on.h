// On a button that is painted green now, whatever its name says, such as the store's when there is nothing to pay.
#pragma once
#include "engine/scene/component.h"

namespace Engine {

class LeadsOn final : public Component {};

}  // namespace Engine
