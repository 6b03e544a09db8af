#include "analytics/hub/analytics_utilities.h"

#include <algorithm>

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/logical_context.h"
#include "analytics/hub/properties.h"
#include "base/values/time.h"
#include "commands/framework/tracking_data.h"
#include "commands/player/player_status.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/location_zone.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Analytics.Utilities");

void AddSuperProperties(Properties& properties, const std::string& eventName) {
  const AnalyticsManager& manager = AnalyticsManager::Instance();
  const auto now = Orvex::DateTime::UtcNow();
  properties["event_epoch"] = now.ToUnixSeconds();
  properties["event_timestamp"] = now.ToText();
  properties["event_date"] = now.ToText("yyyy-MM-dd");
  properties["session_id_event"] = manager.SessionId;
  properties["client_context"] = LogicalContext::ActiveNames();
  properties["event_name"] = eventName;
  const std::optional<double> latency = manager.NetworkProfiler.Latency();
  properties["Latency GameServer"] = latency ? std::any(*latency) : std::any(std::string(NOT_AVAILABLE));
}

void Log(const Ptr<TrackingEvent>& event, Properties properties, ServiceKind forServices) {
  if (!event) return Logger.LogWarning("ShouldTrack - Event provided is null");
  if (!AnalyticsUtilities::ShouldTrack(event->LogConditions)) return;
  for (auto& [name, value] : properties) value = Normalized(std::move(value));
  Logger.LogDebug(event->Name + " " + ConvertToString(properties));
  AddSuperProperties(properties, event->Name);
  AnalyticsManager::Instance().LogEvent(event->Name, properties, forServices);
}

// The name under which a fact is told; none when it isn't told of this player.
std::optional<std::string> NameToTrack(AnalyticsUtilities::PropertyEntry entry) {
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  if (!configuration) return std::nullopt;
  const Ptr<UserProperty>& property = (*configuration).*entry;
  if (!property) {
    Logger.LogWarning("ShouldTrack - Property parameter is null");
    return std::nullopt;
  }
  if (!AnalyticsUtilities::ShouldTrack(property->LogConditions)) return std::nullopt;
  return property->Name;
}

bool IsInAZone() {
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  if (!configuration || !Engine::World::Exists()) return false;
  const Engine::LocationFix& here = Engine::World::Current().Get<Engine::Device>().Location.LastFix();
  const auto& zones = configuration->LocationZones;
  return std::any_of(zones.begin(), zones.end(), [&](const Ptr<LocationZone>& zone) {
    return zone && zone->Contains(here.Latitude, here.Longitude);
  });
}

std::any ValueOf(const UserPropertyData& property) {
  using enum UserPropertyData::PropertyType;
  switch (property.propertyType) {
    case Int:
      return property.IntValue.value_or(0);
    case Bool:
      return property.BooleanValue.value_or(false);
    case Long:
      return property.LongValue.value_or(0);
    case String:
      return property.StringValue.value_or("");
    default:
      return {};
  }
}

using Setter = void (AnalyticsManager::*)(const std::string&, const std::any&, ServiceKind);

void SetFromServer(const std::vector<Ptr<LogUserPropertyData>>& properties, Setter set,
                   ServiceKind forServices) {
  for (const Ptr<LogUserPropertyData>& property : properties) {
    const std::any value = property->properties ? ValueOf(*property->properties) : std::any();
    if (value.has_value()) {
      (AnalyticsManager::Instance().*set)(property->evt, value, forServices);
    } else {
      Logger.LogError("The server gives no value that can be told as " + property->evt);
    }
  }
}

}  // namespace

void AnalyticsUtilities::LogEvent(EventEntry event, Properties properties, ServiceKind forServices) {
  // Nothing is told before the data is there.
  if (const auto configuration = GetConfiguration<TrackingConfiguration>()) {
    Log((*configuration).*event, std::move(properties), forServices);
  }
}

void AnalyticsUtilities::LogEvent(EventEntry event, const std::string& usualName, Properties properties) {
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  if (!configuration) return;
  Ptr<TrackingEvent> known = (*configuration).*event;
  if (!known) {
    known = New<TrackingEvent>();
    known->Name = usualName;
  }
  Log(known, std::move(properties), ServiceKind::ALL);
}

void AnalyticsUtilities::SetUserProperty(PropertyEntry property, std::any value, ServiceKind forServices) {
  if (const auto name = NameToTrack(property)) {
    AnalyticsManager::Instance().SetUserProperty(*name, Normalized(std::move(value)), forServices);
  }
}

void AnalyticsUtilities::SetOnceUserProperty(PropertyEntry property, std::any value,
                                             ServiceKind forServices) {
  if (const auto name = NameToTrack(property)) {
    AnalyticsManager::Instance().SetOnceUserProperty(*name, Normalized(std::move(value)), forServices);
  }
}

void AnalyticsUtilities::AddUserProperty(PropertyEntry property, int32_t value, ServiceKind forServices) {
  if (const auto name = NameToTrack(property)) {
    AnalyticsManager::Instance().AddUserProperty(*name, value, forServices);
  }
}

void AnalyticsUtilities::LogEventFromTrackData(const ToTrackData& data, ServiceKind forServices) {
  SetFromServer(data.userProperties, &AnalyticsManager::SetUserProperty, forServices);
  SetFromServer(data.userPropertiesOnce, &AnalyticsManager::SetOnceUserProperty, forServices);
  if (data.evt.empty()) return;
  AnalyticsManager& manager = AnalyticsManager::Instance();
  manager.TrackDataEventsStart.Raise();
  for (const Ptr<LogEventData>& event : data.evt) {
    try {
      Log(event->evt, event->properties ? ToProperties(*event->properties) : Properties(), forServices);
    } catch (...) {
      LogWrapper::LogException();
    }
  }
  manager.TrackDataEventsEnd.Raise();
}

bool AnalyticsUtilities::ShouldTrack(const Ptr<TrackingCondition>& conditions) {
  if (!conditions) return true;
  const PlayerSave& save = PlayerSave::Instance();
  return (conditions->SampleUser && save.IsSampleUser) ||
         (conditions->PayingUser && save.PlayerStatus->TotalSpent > 0) ||
         (conditions->Coordinate && IsInAZone());
}

}  // namespace Zal
