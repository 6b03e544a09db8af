#include "features/missions/mission_reports.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "base/values/units_of_time.h"
#include "events/mission_events.h"
#include "features/missions/mission_v2_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

using Properties = EventDelegate::Properties;
using Moment = MissionReports::Moment;

namespace {

// In the order of the sections.
std::string NameOf(MissionSectionType type) {
  constexpr const char* NAMES[] = {"Other", "General", "Battle", "Map", "Collection", "Social", "None"};
  return type == MissionSectionType::Invalid ? "" : NAMES[size_t(type)];
}

// How long it may take, and how long it has taken.
void AddTime(Properties& report, const MissionV2TimePeriodProgress* progress, const std::string& period,
             const Ptr<MissionV2Event>& event) {
  const auto rules = DataLink<MissionV2TimePeriodData>(period).GetNoWarning();
  const int64_t now = NetworkTimer::GetServerTime(),
                hours = event   ? int64_t(event->Actual.Duration.TotalHours())
                        : rules ? rules->TimePeriodDuration
                                : 0;
  const int64_t begin = event               ? event->Actual.UtcBeginAt.ToUnixMilliseconds()
                        : progress && rules ? progress->EndTime - hours * Orvex::MS_PER_HOUR
                                            : now;
  report["mission_duration"] = hours * Orvex::SECONDS_PER_HOUR;
  report["current_streak_multiplier"] = progress ? progress->StreakStep : 0;
  report["player_mission_duration"] = std::max<int64_t>((now - begin) / Orvex::MS_PER_SECOND, 0);
}

void AddProgress(Properties& report, const MissionV2Progress& progress, const Ptr<MissionV2Data>& mission,
                 bool isDone) {
  const auto aim = mission ? mission->Requirement : nullptr;
  const int64_t objective = aim ? aim->GetTargetAmount() : 0;
  const int64_t value = aim ? aim->GetCurrentAmount(progress.Progress) : 0;
  const int64_t share = objective > 0 ? std::clamp<int64_t>(value * 100 / objective, 0, 100) : 0;
  report["mission_objective"] = objective;
  report["mission_value"] = value;
  report["mission_completion_degree"] = isDone && aim ? int64_t(100) : share;
  report["mission_remainder"] = isDone ? int64_t(0) : std::max<int64_t>(objective - value, 0);
  report["mission_result"] = !aim ? "invalid" : isDone || value >= objective ? "succeed" : "failed";
}

Properties FactsOf(MissionV2Save& save, const std::string& period, const std::string& guid, Moment moment) {
  const auto* const progress = save.GetMissionProgress(period, guid);
  const auto mission = MissionV2Manager::GetMissionData(period, guid);
  const auto event = period.empty() ? MissionV2Manager::GetMissionEventForId(guid) : nullptr;
  Properties report = {{"mission_id", guid},
                       {"mission_category", mission ? NameOf(mission->MissionType) : ""},
                       {"mission_name", mission ? mission->DevName : ""},
                       {"mission_type", period.empty() ? "special_mission" : "regular_mission"},
                       {"is_rerolled", moment == Moment::Replaced}};
  AddTime(report, save.GetTimePeriodProgress(period), period, event);
  AddProgress(report, progress ? *progress : MissionV2Progress(), mission, moment == Moment::Done);
  if (moment != Moment::Begun) return report;
  for (const char* const ofItsEnd : {"is_rerolled", "player_mission_duration", "mission_result"})
    report.Remove(ofItsEnd);
  return report;
}

}  // namespace

void MissionReports::Tell(MissionV2Save& save, const std::string& period, const std::string& mission,
                          Moment moment) {
  AnalyticsUtilities::LogEvent(
      moment == Moment::Begun ? &TrackingConfiguration::MissionBegin : &TrackingConfiguration::MissionEnd,
      FactsOf(save, period, mission, moment));
  const auto* const progress = save.GetMissionProgress(period, mission);
  if (!progress || moment == Moment::Replaced) return;
  const bool isSpecial = period.empty();
  EventDelegate::FireMissionsV2TrackingEvent(*progress, save.GetTimePeriodProgress(period),
                                             isSpecial ? mission : "", isSpecial, moment == Moment::Done);
}

void MissionReports::TellFreeChoice(MissionV2Save& save, const std::string& period,
                                    const std::string& mission) {
  Properties report = FactsOf(save, period, mission, Moment::Replaced);
  report["mission_uuid"] = period.empty() ? mission : "";  // only those of live events have one
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::MissionReroll, std::move(report));
}

}  // namespace Zal
