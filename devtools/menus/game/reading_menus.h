// What players read now and then: the tips of the search for an opponent, news, and popups.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowLoadingTipsMenu(DebugMenu& menu);
void ShowNewsMenu(DebugMenu& menu);
void ShowPopupsMenu(DebugMenu& menu);

}  // namespace Zal
