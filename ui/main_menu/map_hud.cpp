#include "ui/main_menu/map_hud.h"

#include <algorithm>

#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/map_events.h"

namespace Zal {

void MapHud::Watch(std::function<void()> changed) {
  _listeners.Add(EventDelegate::SceneSelected, [this, changed](MainMenuScene page, bool, const std::string&) {
    _isMapPage = page == MainMenuScene::Radar;
    changed();
  });
  _listeners.Add(EventDelegate::ShowHideRadarTopBar, [this, changed](bool isShown) {
    _covers = std::max(0, _covers + (isShown ? -1 : 1));
    changed();
  });
}

}  // namespace Zal
