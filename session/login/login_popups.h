// The popups with which a login asks or tells the player something.
#pragma once
#include "engine/scene/template.h"

namespace Zal {

void DefineLoginPopups(Engine::Templates& templates);

}  // namespace Zal
