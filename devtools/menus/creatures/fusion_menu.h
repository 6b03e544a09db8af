// How fusions look, without any DNA being spent; and the hybrid of the open sheet, fused as often as the player can pay.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowFusionMenu(DebugMenu& menu);
void ShowMultiFusionMenu(DebugMenu& menu);

}  // namespace Zal
