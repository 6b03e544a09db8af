// The client as a whole: its memory, its connection, its window, and what it does when something goes wrong.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowCoreMenu(DebugMenu& menu);

}  // namespace Zal
