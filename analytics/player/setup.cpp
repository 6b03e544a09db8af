#include "core/setup/setup.h"

#include "analytics/hub/properties.h"
#include "analytics/player/player_reports.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "core/setup/definitions.h"
#include "sdk/analytics/records/account_events.h"

namespace Zal {

const Setup PLAYER_REPORTS([](Engine::World& world) {
  DefineManager<PlayerReports>(world);
  DefineReport(
      world, &TrackingConfiguration::ConsentStateUpdated,
      [](AV2AnalyticsService& service, const Properties& properties) {
        // There is only one platform that asks for consent.
        service.Send(
            Kestova::Analytics::ConsentManagement{.CmpDeviceId = TextOf(properties, "cmp_controller_id"),
                                                  .TcConsentString = TextOf(properties, "cmp_data")},
            {});
      });
});

}  // namespace Zal
