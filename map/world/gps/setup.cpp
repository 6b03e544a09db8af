#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/gps_popups.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup GPS([](Engine::World& world) {
  DefineManager<GpsLessManager>(world);
  DefinePopup<GpsIntroductionPopup>(world);
  DefinePopup<GpsDeepLinkPopup>(world);
  DefinePopup<GpsActivatePopup>(world);
  DefinePopup<PopupGpsDisconnected>(world);
  DefinePopup<MapObjectOutOfRangePopup>(world);
  Answer<&RunningGame::IsPlayedWithoutGps>([] { return GpsLessManager::IsGpsLessModeActive(); });
});

}  // namespace Zal
