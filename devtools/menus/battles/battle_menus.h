// Menus for battles, and for what battles bring.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

// --- During a battle
void ShowBattleMenu(DebugMenu& menu);         // ends it, and says what is written over its creatures
void ShowCombatMenu(DebugMenu& menu);         // how strong each creature is
void ShowBattleAbilityMenu(DebugMenu& menu);  // what each creature does next
void ShowVoteMenu(DebugMenu& menu);           // what the players of a raid vote

// --- In the main menu
void ShowBattleSetupMenu(DebugMenu& menu);  // begins any battle
void ShowDailyIncubatorMenu(DebugMenu& menu);
void ShowTournamentMenu(DebugMenu& menu);
// Special events first, then seasons. Their keys are tracking ids.
std::vector<DebugOption> TournamentOptions();

}  // namespace Zal
