// How abilities read: any of them, under conditions that are chosen here, and all those of any creature. Both can be
// written to files, in each of the game's languages.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowAbilityMenu(DebugMenu& menu);

}  // namespace Zal
