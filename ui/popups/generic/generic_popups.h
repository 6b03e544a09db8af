// The popups that every feature may use.
#pragma once
#include "engine/scene/template.h"

namespace Zal {

void DefineGenericPopups(Engine::Templates& templates);

}  // namespace Zal
