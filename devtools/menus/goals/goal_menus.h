// What players work towards, day by day: how far the developer's own account is, and the ways to change it.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowMissionMenu(DebugMenu& menu);
void ShowAchievementMenu(DebugMenu& menu);
void ShowGrowthGuideMenu(DebugMenu& menu);
void ShowBattlePassMenu(DebugMenu& menu);
void ShowDailyLoginMenu(DebugMenu& menu);
void ShowLoginCalendarMenu(DebugMenu& menu);

}  // namespace Zal
