// Playing without GPS: where the player is then, and whether he does.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowGpsLessMenu(DebugMenu& menu);

}  // namespace Zal
