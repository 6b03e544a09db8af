// For tutorials in which the player fights: where he is, and when they can go on.
#pragma once
#include "engine/scene/routine.h"

namespace Zal {

// On the main menu, or on the campaign's map, which its page of battles opens by itself.
bool IsInMenu();
// For a battle that is there, or on its way: until the player is back in the menu. Also when the server has none.
Engine::Routine SeeBattleThrough();

}  // namespace Zal
