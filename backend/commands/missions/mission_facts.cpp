#include "backend/commands/missions/mission_facts.h"

#include <algorithm>

namespace Backend {

using namespace Zal;

namespace {

const char* NameOf(MissionSectionType type) {
  switch (type) {
    case MissionSectionType::General:
      return "General";
    case MissionSectionType::Battle:
      return "Battle";
    case MissionSectionType::Map:
      return "Map";
    case MissionSectionType::Collection:
      return "Collection";
    case MissionSectionType::Social:
      return "Social";
    case MissionSectionType::None:
      return "None";
    default:
      return "Other";
  }
}

// Since the mission could be begun, in seconds.
int64_t SecondsSince(const MissionFacts& mission, int64_t now) {
  const int64_t begin = mission.Event    ? mission.Event->Actual.UtcBeginAt.ToUnixMilliseconds()
                        : mission.Period ? mission.Period->EndTime - mission.PeriodHours * 3'600'000
                                         : now;
  return std::max<int64_t>((now - begin) / 1000, 0);
}

}  // namespace

OrvexNet::GameServerMap MissionFacts::At(Moment moment, int64_t now) const {
  const auto requirement = Data ? Data->Requirement : nullptr;
  const int64_t objective = requirement ? requirement->GetTargetAmount() : 0;
  const int64_t value = requirement && Progress ? requirement->GetCurrentAmount(Progress->Progress) : 0;
  const bool isDone = moment == Moment::Ended;
  const int64_t share = objective > 0 ? std::clamp<int64_t>(value * 100 / objective, 0, 100) : 0;
  const int64_t hours = Event ? int64_t(Event->Actual.Duration.TotalHours()) : PeriodHours;
  OrvexNet::GameServerMap facts = {
      {"mission_id", Guid},
      {"mission_category", Data ? NameOf(Data->MissionType) : ""},
      {"mission_name", Data ? Data->DevName : ""},
      {"mission_type", Event ? "special_mission" : "regular_mission"},
      {"mission_objective", objective},
      {"mission_completion_degree", isDone && requirement ? int64_t(100) : share},
      {"mission_value", value},
      {"mission_remainder", isDone ? int64_t(0) : std::max<int64_t>(objective - value, 0)},
      {"mission_duration", hours * 3600},
      {"current_streak_multiplier", Period ? Period->StreakStep : 0}};
  if (moment == Moment::Begun) return facts;
  facts["player_mission_duration"] = SecondsSince(*this, now);
  facts["mission_result"] = !requirement ? "invalid" : isDone || value >= objective ? "succeed" : "failed";
  facts["is_rerolled"] = moment == Moment::Replaced;
  return facts;
}

}  // namespace Backend
