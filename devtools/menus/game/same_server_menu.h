// Brings several accounts to one game server, and tells what becomes of it.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowSameServerMenu(DebugMenu& menu);

}  // namespace Zal
