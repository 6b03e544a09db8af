// What care for the creature that the player looks after in a sanctuary brings, and when it brings more again.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowCaringMenu(DebugMenu& menu);

}  // namespace Zal
