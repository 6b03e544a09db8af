// Looks for creatures that have come home from sanctuaries, whenever a page opens: a badge tells the player, and in his
// collection a popup opens.
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"

namespace Zal {

class ReturnedCreaturesWatch : public ComponentSingleton<ReturnedCreaturesWatch> {
 private:
  void OnCreated() override;
  void OnPageOpened(MainMenuScene page);
};

}  // namespace Zal
