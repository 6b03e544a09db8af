// Whatever else a developer needs every day: how far his player is, a new day, a battle, overlays, and popups that seldom
// come by themselves.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowToolsMenu(DebugMenu& menu);

}  // namespace Zal
