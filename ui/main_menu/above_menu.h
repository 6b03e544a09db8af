// Missions' maps, a creature's sheet and the arenas lie over the main menu, and the tabs of the bottom bar lead back to it.
// So does whatever else the player has tapped, such as a notification:
//
//   if (CanLeaveForMenu()) EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "notification");
#pragma once

namespace Zal {

// Not on the menu itself, while he is being led, or while he is to look at something first.
bool CanLeaveForMenu();
// While it is blocked, the player is to look at something first.
bool IsBottomBarFree();

}  // namespace Zal
