// What stands behind things that are to be seen first: rays of light that go out from a middle, as "shine_gold" or
// "shine_red", and white discs with so many waves at their edge, as "outline_12".
#pragma once
#include <string>

#include "engine/rendering/sprite.h"

namespace Zal {

// None for another name, or a colour or a number that it doesn't know.
Engine::Ptr<Engine::Sprite> MakeShine(const std::string& name);

}  // namespace Zal
