// What reports say of games with the drone, and how they become rounds of the maker's analytics.
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/location_accuracy.h"
#include "analytics/live_events/live_event_facts.h"
#include "analytics/map/map_reports.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/resources/resource_kinds.h"
#include "map/drone/drone_records.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

std::string Controls() {
  const auto drones = GetConfiguration<DroneConfigurationManager>();
  const auto* const setting = drones ? drones->GetCurrentSetting() : nullptr;
  return setting ? Localize(setting->DroneSettingLocId) : NOT_AVAILABLE;
}

// Whether the creature was near when the drone set out.
std::string ZoneOf(int32_t battery) { return battery == 100 ? "SR" : "LR"; }

std::string OrUnknown(const std::string& text) { return text.empty() ? NOT_AVAILABLE : text; }

// What the maker's analytics hear beside the round's own fields.
constexpr const char* FACTS =
    "active_drone_play_duration, continental_creature, creature_class, creature_name, creature_rarity, "
    "creature_type, darts_dino_hit, darts_outside_hit, darts_perfect_hit, distance, distance_state, drone_type, "
    "first_drone, horizontal_accuracy, vertical_accuracy, Latency GameServer, max_attempts, proeminence_score, "
    "quantity_darts_hit, quantity_dna_collected, scent_capsule_name, terrain_type, tracked_creature, "
    "unlimited_drone, drone_context";
// Only where they are told.
constexpr const char* SOMETIMES =
    "iot_name, node_name, node_id, isle_of_trial_success_reqs, hard_mode, high_score, high_score_beaten, "
    "current_score";

int32_t NumberOf(const Properties& report, const char* name) {
  return GetProperty<int32_t>(report, name).value_or(0);
}

RoundEnd RoundOf(const Properties& report) {
  const int32_t dna = NumberOf(report, "quantity_dna_collected");
  const bool isLeft = GetProperty<std::string>(report, "drone_session_end_reason") == "back";
  return {.RoundDurationMs = int32_t(GetProperty<int64_t>(report, "drone_duration").value_or(0)) * 1000,
          .AttemptAtLevel = NumberOf(report, "current_attempts"),
          .ResultType = isLeft     ? ResultType::Quit
                        : dna == 0 ? ResultType::Lose
                                   : ResultType::Win,
          .Moves = {.Initial = NumberOf(report, "quantity_start_darts"),
                    .Used = NumberOf(report, "quantity_darts_used"),
                    .Remaining = NumberOf(report, "quantity_end_darts")},
          .RoundUUID = ItemUuid(GetProperty<std::string>(report, "drone_id").value_or(""))};
}

CustomData FactsOf(const Properties& report) {
  CustomData data = CustomDataOf(report, NamesIn(FACTS));
  for (const std::string& name : NamesIn(SOMETIMES))
    if (const std::any* const value = report.Find(name)) data[name] = ConvertToString(*value);
  data = CustomDataOf(report, NamesIn(LIVE_EVENT), std::move(data));
  const auto contexts = GetObjectListProperty<std::string>(report, "client_context");
  if (contexts && !contexts->empty()) data["client_context"] = contexts->front();
  const auto scent = DataManager::Instance().GetPheromoneResourceByDevName(data["scent_capsule_name"]);
  if (scent) data["scent_capsule_id"] = scent->PheromoneData.Guid;
  return data;
}

}  // namespace

void MapReports::TellDroneStart(const DroneStartEventParameters& drone) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::DroneStart,
                               {{"drone_id", drone.DroneId},
                                {"drone_settings", Controls()},
                                {"drone_triggering_zone", ZoneOf(drone.StartBatteryLevel)}});
}

void MapReports::TellDroneEnd(const DroneEndEventParameters& drone) {
  const bool isUnlimited = DroneConfigurationManager::GetIsLastDroneUnlimited();
  Properties report = {{"drone_id", drone.DroneId},
                       {"drone_triggering_zone", ZoneOf(drone.StartBatteryLevel)},
                       {"first_drone", drone.IsFirstTimeDino},
                       {"drone_start_epoch", drone.StartEpoch},
                       {"drone_start_timestamp", drone.StartDateStringTimestamp},
                       {"drone_start_date", drone.StartDateString},
                       {"drone_duration", drone.Duration},
                       {"active_drone_play_duration", drone.ActivePlayDuration},
                       {"distance", drone.StartDistance},
                       {"creature_name", drone.CreatureName},
                       {"creature_rarity", drone.CreatureRarity},
                       {"creature_class", drone.CreatureClass},
                       {"creature_type", drone.CreatureType == "Short Range" ? "SpD" : "B"},
                       {"continental_creature", drone.IsContinentalCreature},
                       {"quantity_dna_collected", drone.DnaCollected},
                       {"quantity_start_darts", drone.StartDartCount},
                       {"quantity_end_darts", drone.EndDartCount},
                       {"quantity_darts_used", drone.DartUsedCount},
                       {"quantity_darts_hit", drone.DartHitCount},
                       {"darts_perfect_hit", drone.DartPerfectHitCount},
                       {"darts_dino_hit", drone.DartDinoHitCount},
                       {"darts_outside_hit", drone.DartMissCount},
                       {"drone_session_end_reason", drone.EndReason},
                       {"terrain_type", drone.TerrainType},
                       {"drone_type", drone.DroneType},
                       {"scent_capsule_id", drone.PheromoneId},
                       {"scent_capsule_name", OrUnknown(drone.PheromoneName)},
                       {"proeminence_score", drone.Prominence},
                       {"distance_state", Distance::GetStringValueFromEnum(drone.DistanceState)},
                       {"unlimited_drone", isUnlimited},
                       {"drone_settings", Controls()},
                       {"tracked_creature", drone.IsTrackedCreature},
                       {"drone_context", drone.DroneContext},
                       {"max_attempts", std::max(drone.LimitHuntCap, 0)},
                       {"current_attempts", drone.LimitHuntCap > 0 ? drone.CurrentHuntAmount : 0}};
  if (drone.DroneContext == DroneEndEventParameters::ISLE_CONTEXT) {
    report["iot_name"] = drone.IsleName;
    report["node_id"] = drone.NodeId;
    report["node_name"] = DataManager::Instance().GetNameFor(drone.NodeId);
    report["isle_of_trial_success_reqs"] = drone.Requirements;
    report["hard_mode"] = drone.IsIsleHard ? 1 : 0;
  }
  if (!isUnlimited) {
    report["high_score_beaten"] = drone.HighScoreBeaten;
    report["high_score"] = drone.HighScoreAtStart;
    report["current_score"] = drone.CurrentScore;
  }
  AddLiveEvent(report, drone.EventTrackingId);
  AddLocationAccuracy(report);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::DroneEnd, std::move(report));
}

void DefineDroneRounds(Engine::World& world) {
  DefineReport(
      world, &TrackingConfiguration::DroneStart, [](AV2AnalyticsService& service, const Properties& report) {
        service.Send(
            RoundStart{.RoundUUID = ItemUuid(GetProperty<std::string>(report, "drone_id").value_or(""))},
            CustomDataOf(report, {"drone_id", "drone_settings", "drone_triggering_zone"}));
      });
  DefineReport(world, &TrackingConfiguration::DroneEnd,
               [](AV2AnalyticsService& service, const Properties& report) {
                 service.Send(RoundOf(report), FactsOf(report));
               });
}

}  // namespace Zal
