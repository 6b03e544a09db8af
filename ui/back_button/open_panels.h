// What is open of the things that only their events tell of.
#pragma once
#include "engine/core/listeners.h"
#include "session/main_menu_scene.h"

namespace Zal {

class OpenPanels {
 public:
  static constexpr const char* SUPPLY_DROP_POPUP = "PopupSupplyDropFocusView";

  OpenPanels();

  // The page of the main menu that was turned to last, also while the player is elsewhere.
  MainMenuScene Page = MainMenuScene::Radar;
  bool SupplyDropOpens = false;
  bool CardSelection = false;
  bool TierInfo = false;
  bool PlayerInfo = false;
  bool LegalMenu = false, NotificationSettings = false, PermissionSettings = false, HelpAndInfo = false;
  bool AllianceModule = false;
  bool GrowthGuide = false;

 private:
  Engine::Listeners _listeners;
};

}  // namespace Zal
