#include "analytics/map/map_reports.h"

#include "analytics/hub/analytics_utilities.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "events/settings_events.h"
#include "map/drone/drone_records.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

void TellClick(const char* feature, const char* subFeature) {
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::GameInteraction,
      {{"feature_id", feature}, {"sub_feature_id", subFeature}, {"interaction_type", "click"}});
}

// With those that the player still has.
void TellScent(const std::string& id, const std::string& name, int64_t duration) {
  std::vector<int64_t> balances;
  std::vector<std::string> names;
  for (const auto& scent : DataManager::Instance().GetResources<PheromoneResourceData>()) {
    const int64_t amount = ResourceManager::Instance().GetCurrencyAmount(scent->TypeId);
    if (amount < 1) continue;
    balances.push_back(amount);
    names.push_back(scent->DevName);
  }
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::BalanceScentCapsules, balances);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::ScentCapsuleName, names);
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::ScentCapsuleActivate,
      {{"scent_capsule_id", id}, {"scent_capsule_name", name}, {"scent_capsule_duration", duration}});
}

}  // namespace

void MapReports::OnEnabled() {
  _listeners.Add(EventDelegate::DroneStartEvent, [](const auto& drone) { TellDroneStart(*drone); });
  _listeners.Add(EventDelegate::DroneEndEvent, [](const auto& drone) { TellDroneEnd(*drone); });
  _listeners.Add(EventDelegate::PheromoneActivated, &TellScent);
  _listeners.Add(EventDelegate::TrackGpsSwitch,
                 [](bool isOn) { TellClick("gps_less", isOn ? "activate" : "deactivate"); });
  _listeners.Add(EventDelegate::AllowGpsFromMap, [](bool isOutOfRange) {
    TellClick("gps_activate", isOutOfRange ? "allow_gps_out_of_range" : "allow_gps_ui");
  });
  _listeners.Add(EventDelegate::LocationProviderUpdated, [](const std::vector<std::string>& providers) {
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::LocationProviders, providers);
  });
  FollowSanctuaries();
}

}  // namespace Zal
