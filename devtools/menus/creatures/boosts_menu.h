// The boosts of one creature, and the points with which the player can raise them.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowBoostsMenu(DebugMenu& menu);

}  // namespace Zal
