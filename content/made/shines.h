// Rays of light that go out from a middle, to stand behind what is to be seen first: "shine_gold", "shine_red" and so on.
#pragma once
#include <string>

#include "engine/rendering/sprite.h"

namespace Zal {

// None for another name, or a colour that it doesn't know.
Engine::Ptr<Engine::Sprite> MakeShine(const std::string& name);

}  // namespace Zal
