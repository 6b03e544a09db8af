// Where players without GPS play, and whether they know about that mode.
#include "commands/map/gps_less.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/status.h"
#include "data/records/settings/gps_less_data.h"

namespace Backend {

using namespace Zal;

namespace {

// He keeps the place that he has, unless he asks for another one.
void SetPlace(Session& session, const GpsLessSetMapMode_Request& request,
              GpsLessSetMapMode_Response& answer) {
  Status& status = session.Player->Get<Status>();
  const auto place = DataLink<GpsLessLocationData>(request.GpsLessLocationGuid).GetNoWarning();
  if (!place || !place->IsValid()) throw Refused(CommandResults::INVALID);
  if (status.GpsLessLocationGuid.empty() || !status.GpsLessMigrationStatus || request.GpsLessForceMigration)
    status.GpsLessLocationGuid = request.GpsLessLocationGuid;
  status.GpsLessMigrationStatus = true;
  answer.GpsLessLocationGuid = status.GpsLessLocationGuid;
}

void KeepThatHeKnows(Session& session, const GpsLessSetInfoPopupSeen_Request& request,
                     GpsLessSetInfoPopupSeen_Response& answer) {
  answer.GpsLessInfoPopupSeen = session.Player->Get<Status>().GpsLessInfoPopupSeen =
      request.GpsLessInfoPopupSeen;
}

}  // namespace

const Area GPS_LESS([](CommandTable& commands) {
  commands.Add<GpsLessSetMapMode_Request>(&SetPlace);
  commands.Add<GpsLessSetInfoPopupSeen_Request>(&KeepThatHeKnows);
});

}  // namespace Backend
