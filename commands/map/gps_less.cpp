#include "commands/map/gps_less.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const SfcCommand<GpsLessSetMapMode_Request> SET_MAP_MODE(CommandIds::GPSLESS_SET_MAP_MODE);
const SfcCommand<GpsLessSetInfoPopupSeen_Request> SET_SEEN(CommandIds::GPSLESS_SET_INFO_POPUP_SEEN);

}  // namespace

void GpsLessSetMapMode_Request::Describe(Fields& fields) {
  fields("gllg", GpsLessLocationGuid, Optional{});
  fields("glfm", GpsLessForceMigration, Optional{});
  SfcRequestFor::Describe(fields);
}

void GpsLessSetMapMode_Response::Describe(Fields& fields) {
  fields("gllg", GpsLessLocationGuid, Optional{});
  Command_Response_Results::Describe(fields);
}

void GpsLessSetInfoPopupSeen_Request::Describe(Fields& fields) {
  fields("glips", GpsLessInfoPopupSeen, Optional{});
  SfcRequestFor::Describe(fields);
}

void GpsLessSetInfoPopupSeen_Response::Describe(Fields& fields) {
  fields("glips", GpsLessInfoPopupSeen, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GpsLessSetMapMode_Response& answer) {
  PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid = answer.GpsLessLocationGuid;
}
void TakeOver(const GpsLessSetInfoPopupSeen_Response& answer) {
  PlayerSave::Instance().PlayerStatus->GpsLessInfoPopupSeen = answer.GpsLessInfoPopupSeen;
}

}  // namespace

const Setup GPS_LESS([](Engine::World& world) {
  DefineCommand<GpsLessSetMapMode_Request>(world, &TakeOver);
  DefineCommand<GpsLessSetInfoPopupSeen_Request>(world, &TakeOver);
});

}  // namespace Zal
