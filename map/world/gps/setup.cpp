#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/map/gps_less.h"
#include "core/setup/definitions.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/gps_popups.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const GpsLessSetMapMode_Response& answer) {
  PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid = answer.GpsLessLocationGuid;
}
void TakeOver(const GpsLessSetInfoPopupSeen_Response& answer) {
  PlayerSave::Instance().PlayerStatus->GpsLessInfoPopupSeen = answer.GpsLessInfoPopupSeen;
}

}  // namespace

const Setup GPS([](Engine::World& world) {
  DefineCommand<GpsLessSetMapMode_Request>(world, &TakeOver);
  DefineCommand<GpsLessSetInfoPopupSeen_Request>(world, &TakeOver);
  DefineManager<GpsLessManager>(world);
  DefinePopup<GpsIntroductionPopup>(world);
  DefinePopup<GpsDeepLinkPopup>(world);
  DefinePopup<GpsActivatePopup>(world);
  DefinePopup<PopupGpsDisconnected>(world);
  DefinePopup<MapObjectOutOfRangePopup>(world);
  Answer<&RunningGame::IsPlayedWithoutGps>([] { return GpsLessManager::IsGpsLessModeActive(); });
});

}  // namespace Zal
