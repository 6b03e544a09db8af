// The roads that players travel alone: the campaign, tours and trial isles, and a creature in their own surroundings.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

void ShowCampaignMenu(DebugMenu& menu);
// Those of the campaign's battle that is fought now.
void ShowSpecialObjectivesMenu(DebugMenu& menu);
void ShowTourMenu(DebugMenu& menu);
void ShowIsleMenu(DebugMenu& menu);
void ShowSurroundingsMenu(DebugMenu& menu);

}  // namespace Zal
