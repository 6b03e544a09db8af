#include "commands/map/gps_less.h"

#include "session/player/player_save.h"

namespace Zal {

using Keys = GpsLessCommandParameters;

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

void GpsLessSetMapMode_Dispatcher::Fill(GpsLessSetMapMode_Request& request) {
  request.GpsLessLocationGuid = Arguments().getParam<std::string>(Keys::GPSLESS_LOCATION_GUID);
  request.GpsLessForceMigration = Arguments().getParam<bool>(Keys::FORCE_NEW_LOCATION, false);
}

void GpsLessSetMapMode_Dispatcher::CommandCallBack(const Ptr<GpsLessSetMapMode_Response>& response) {
  if (HasSucceeded(response))
    PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid = response->GpsLessLocationGuid;
  const auto ended = Arguments().getParam<std::function<void()>>(Parameters::CALLBACK_PARAM, nullptr);
  if (ended) ended();
}

void GpsLessSetInfoPopupSeen_Request::Describe(Fields& fields) {
  fields("glips", GpsLessInfoPopupSeen, Optional{});
  SfcRequestFor::Describe(fields);
}

void GpsLessSetInfoPopupSeen_Response::Describe(Fields& fields) {
  fields("glips", GpsLessInfoPopupSeen, Optional{});
  Command_Response_Results::Describe(fields);
}

void GpsLessSetInfoPopupSeen_Dispatcher::Fill(GpsLessSetInfoPopupSeen_Request& request) {
  request.GpsLessInfoPopupSeen = Arguments().getParam<bool>(Keys::GPSLESS_INFO_POPUP_SEEN);
}

void GpsLessSetInfoPopupSeen_Dispatcher::CommandCallBack(
    const Ptr<GpsLessSetInfoPopupSeen_Response>& response) {
  if (HasSucceeded(response))
    PlayerSave::Instance().PlayerStatus->GpsLessInfoPopupSeen = response->GpsLessInfoPopupSeen;
}

}  // namespace Zal
