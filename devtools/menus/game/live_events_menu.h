// Which live events the server has for some days.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowLiveEventsMenu(DebugMenu& menu);

}  // namespace Zal
