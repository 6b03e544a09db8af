#include "features/isles/isle_reports.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "analytics/live_events/live_event_facts.h"
#include "data/framework/assets_manager.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Properties = EventDelegate::Properties;

Properties IsleReports::About(const Isle& isle) {
  Properties properties = {{"iot_id", isle.Guid()},
                           {"iot_name", AssetsManager::Instance().GetNameFor(isle.Guid())},
                           {"hard_mode", std::string(isle.Data().IsHardMode ? "True" : "False")}};
  if (const auto event = LiveEvents<IsleOfTrialsEvent>::Current()) {
    properties["iot_start_event_timestamp"] = TrackedTime(event->Actual.UtcBeginAt);
    properties["iot_end_event_timestamp"] = TrackedTime(event->Actual.UtcEndAt);
  }
  AddLiveEvent(properties, isle.EventId());
  return properties;
}

Properties IsleReports::About(const Isle& isle, const std::string& node) {
  Properties properties = About(isle);
  const auto data = DataLink<IsleNodeData>(node).GetNoWarning();
  properties["node_id"] = node;
  properties["node_name"] = AssetsManager::Instance().GetNameFor(node);
  properties["node_type"] = data ? data->GetTrackingNodeType() : "na";
  properties["node_number"] = data ? data->Id : "na";
  return properties;
}

void IsleReports::Open(const Isle& isle) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::IOTOpen, About(isle));
}

void IsleReports::Begin(const Isle& isle) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::IOTBegin, About(isle));
}

// Hunts have reports of their own.
void IsleReports::PassNode(const Isle& isle, const std::string& node) {
  const auto data = DataLink<IsleNodeData>(node).GetNoWarning();
  const auto report = data.As<ReviveIsleNodeData>()   ? &TrackingConfiguration::IOTReviveNodeComplete
                      : data.As<BattleIsleNodeData>() ? &TrackingConfiguration::IOTBattleNodeComplete
                      : data.As<BossIsleNodeData>()   ? &TrackingConfiguration::IOTBossNodeComplete
                                                      : nullptr;
  if (report) AnalyticsUtilities::LogEvent(report, About(isle, node));
}

void IsleReports::Revive(const Isle& isle, const std::string& node, const std::string& species) {
  if (!PlayerSave::Instance().GetOwnedCreature(species)) return;
  Properties properties = About(isle, node);
  for (const auto& [name, fact] : PropertiesOfCreature(species)) properties[name] = fact;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::IOTCreatureRevive, std::move(properties));
}

}  // namespace Zal
