// The player's victories over each raid boss today.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowRaidMenu(DebugMenu& menu);

// All raids, by the names of their bosses. Their keys are GUIDs.
std::vector<DebugOption> RaidOptions();

}  // namespace Zal
