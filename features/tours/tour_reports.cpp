#include "features/tours/tour_reports.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "analytics/live_events/live_event_facts.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "features/tours/tour_helper.h"
#include "session/player/player_save.h"

namespace Zal {

using Properties = EventDelegate::Properties;

namespace {

Properties ProgressIn(const TourBattleEvent& tour, const TourSave& save) {
  Properties report = TourReports::About(tour);
  report["nb_of_nodes"] = int32_t(tour.BattleNodeList.size());
  report["nb_of_nodes_completed"] = save.GetCompletedNodeCount();
  report["tte_track_scaling"] = save.ScalingLevel;
  report["nb_of_replays"] = save.ReplayCount;
  report["is_completed"] = save.GetCompletedNodeCount() >= std::ssize(tour.BattleNodeList);
  report["is_restarted"] = save.ReplayCount > 0;
  AddLiveEvent(report, tour);
  return report;
}

// Those that the tour allows, with what they have left of their health. Those that he lacks have none.
void AddCreatures(Properties& report, const TourBattleEvent& tour) {
  std::vector<std::string> ids, names, classes, rarities;
  std::vector<int32_t> levels;
  std::vector<int64_t> health;
  const auto owned = TourHelper::GetOwnedCreatures();
  for (const auto& link : tour.PlayerCreaturePool ? tour.PlayerCreaturePool->CreatureStaticDataList()
                                                  : std::vector<DataLink<CreatureStaticData>>()) {
    const auto species = link.GetNoWarning();
    if (!species) continue;
    const auto mine =
        std::ranges::find(owned, link.Guid, [](const auto& one) { return one->CreatureDataId; });
    const bool isThere = mine != owned.end();
    ids.push_back(link.Guid);
    names.push_back(species->DevName);
    classes.push_back(species->CreatureClass()->DevName);
    rarities.push_back(species->Rarity()->DevName);
    levels.push_back(isThere ? (*mine)->Level : 0);
    health.push_back(isThere ? TourReports::HealthLeft(**mine) : 0);
  }
  report["eligible_creatures_id"] = ids;
  report["eligible_creatures_name"] = names;
  report["eligible_creatures_level"] = levels;
  report["eligible_creatures_class"] = classes;
  report["eligible_creatures_rarity"] = rarities;
  report["eligible_creatures_remaining_health"] = health;
}

}  // namespace

int64_t TourReports::HealthLeft(const Creature& creature) {
  const CreatureHpState& state = *creature.CreatureHpState;
  const auto health = int64_t(CreatureHelper::CalculateStats(creature).HealthStat.Total);
  return state.IsDead ? 0 : std::max<int64_t>(health - state.MissingHp, 1);
}

Properties TourReports::About(const TourEvent& season) {
  return {{"tte_id", season.TrackingId},
          {"tte_name", season.ThemeLoc},
          {"tte_start_event_timestamp", TrackedTime(season.Actual.UtcBeginAt)},
          {"tte_end_event_timestamp", TrackedTime(season.Actual.UtcEndAt)}};
}

Properties TourReports::About(const TourBattleEvent& tour) {
  return {{"tte_track_id", tour.TrackingId},
          {"tte_track_name", tour.TitleLoc},
          {"tte_track_start_event_timestamp", TrackedTime(tour.Actual.UtcBeginAt)},
          {"tte_track_end_event_timestamp", TrackedTime(tour.Actual.UtcEndAt)}};
}

void TourReports::Begin(const TourEvent& season, const TourBattleEvent& tour, const TourSave& save) {
  Properties report = About(season);
  AddLiveEvent(report, season);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TTEBegin, std::move(report));
  BeginTrack(tour, save);
}

void TourReports::End(const TourEvent& season) {
  Properties report = About(season);
  AddLiveEvent(report, season);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TTEEnd, std::move(report));
}

void TourReports::ReplayByButton(const TourBattleEvent& tour, const TourSave& before) {
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TTETrackButtonReplay, ProgressIn(tour, before));
}

void TourReports::BeginTrack(const TourBattleEvent& tour, const TourSave& save) {
  Properties report = ProgressIn(tour, save);
  AddCreatures(report, tour);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TTETrackBegin, std::move(report));
}

void TourReports::EndTrack(const TourBattleEvent& tour, const TourSave& save) {
  Properties report = ProgressIn(tour, save);
  AddCreatures(report, tour);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TTETrackEnd, std::move(report));
}

void TourReports::Revive(const TourBattleEvent& tour, const TourSave& before, const std::string& species) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(species);
  if (!creature || !creature->Data) return;
  Properties properties = ProgressIn(tour, before);
  for (const auto& [name, fact] : PropertiesOfCreature(species)) properties[name] = fact;
  const Ptr<Creature> wounded = New<Creature>(*creature);
  wounded->CreatureHpState = before.GetCreatureHpState(species);
  properties["hp_before_revive"] = int32_t(HealthLeft(*wounded));
  properties["nb_of_times_creature_revived"] = before.GetCreatureHpState(species)->NumberOfRestoresUsed;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::TteCreatureRevive, std::move(properties),
                               ServiceKind::AV2);
}

}  // namespace Zal
