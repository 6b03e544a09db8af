#include "commands/map/gps_less.h"

#include "commands/framework/command_ids.h"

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

}  // namespace Zal
