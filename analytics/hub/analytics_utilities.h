// How the game tells analytics what happened, and what is known of the player. Each takes one line:
//
//   AnalyticsUtilities::LogEvent(&TrackingConfiguration::Evolve, {{"species", species.DevName}, {"level", 5}});
//   AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::Level, 5);
//
// The authored TrackingConfiguration says under which names, and for which players. docs/analytics.md tells more. Main
// thread.
#pragma once
#include "analytics/hub/analytics_service.h"
#include "data/records/settings/tracking_configuration.h"

namespace Zal {

struct ToTrackData;

class AnalyticsUtilities {
 public:
  using EventEntry = Ptr<TrackingEvent> TrackingConfiguration::*;
  using PropertyEntry = Ptr<UserProperty> TrackingConfiguration::*;

  // The event also says when it happened, in which session, what the player was looking at, and how quick the game
  // server is.
  static void LogEvent(EventEntry event, EventDelegate::Properties properties = {},
                       ServiceKind forServices = ServiceKind::ALL);

  // The same for one that the data may leave out: it is told under this name then, of everybody.
  static void LogEvent(EventEntry event, const std::string& usualName, EventDelegate::Properties properties);

  // Facts about the player, as they are now.
  static void SetUserProperty(PropertyEntry property, std::any value,
                              ServiceKind forServices = ServiceKind::ALL);
  // As they were when they were first told.
  static void SetOnceUserProperty(PropertyEntry property, std::any value,
                                  ServiceKind forServices = ServiceKind::ALL);

  // Counts on.
  static void AddUserProperty(PropertyEntry property, int32_t value,
                              ServiceKind forServices = ServiceKind::ALL);

  // What the game server asks for along with an answer.
  static void LogEventFromTrackData(const ToTrackData& data, ServiceKind forServices = ServiceKind::ALL);

  // Whether the player is one of those whom the conditions name; everybody is without conditions.
  static bool ShouldTrack(const Ptr<TrackingCondition>& conditions);
};

}  // namespace Zal
