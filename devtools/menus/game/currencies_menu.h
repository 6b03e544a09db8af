// What the developer has: resources, rewards that he collects without having earned them, and collectibles.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowCurrenciesMenu(DebugMenu& menu);
// Scents, by the names that players read.
void ShowInventoryMenu(DebugMenu& menu);

}  // namespace Zal
