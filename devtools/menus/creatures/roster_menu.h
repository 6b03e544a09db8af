// Any creature of the collection: what the player has of it, ways to change that, and how its abilities look.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowRosterMenu(DebugMenu& menu);

}  // namespace Zal
