/*
 * Matches the battle track and the map track of an alliance event with their reward lists, and
 * checks that both tracks are set.
 */
#include "data/records/events/alliance_mission_event.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void AllianceMissionEvent::Describe(Fields& fields) {
  fields("btt", BattleTierTrack);
  fields("btrl", BattleTierRewardList);
  fields("gtt", GeoTierTrack);
  fields("gtrl", GeoTierRewardList);
}

AllianceMissionEvent::Incubators AllianceMissionEvent::GetTierRewardList(
    std::string_view tierTrackGuid) const {
  // The test for a set track keeps an empty GUID from matching an empty link. The battle track is
  // tried first.
  if (HasBattleTierTrack() && BattleTierTrack.Guid == tierTrackGuid) return BattleTierRewardList;
  if (HasGeoTierTrack() && GeoTierTrack.Guid == tierTrackGuid) return GeoTierRewardList;
  return {};
}

// An empty result means that both tracks are there; each missing one is logged.
std::string AllianceMissionEvent::Validate() const {
  std::string problem;
  const auto report = [&](const char* text) {
    problem = text + ("\"" + Name + "\"");
    LogWrapper::LogError(problem);
  };
  if (!HasBattleTierTrack()) report("Alliance Mission Event is missing battle tier track:");
  if (!HasGeoTierTrack()) report("Alliance Mission Event is missing geo tier track:");
  return problem;
}

}  // namespace Zal
