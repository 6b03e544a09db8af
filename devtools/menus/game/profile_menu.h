// The figures of the developer's own account, and the ways to change them.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Engine {
class World;
}

namespace Zal {

void ShowProfileMenu(DebugMenu& menu);
void DefineProfileCheats(Engine::World& world);

}  // namespace Zal
