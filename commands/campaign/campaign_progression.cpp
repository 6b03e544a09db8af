#include "commands/campaign/campaign_progression.h"

#include <algorithm>

#include "data/records/map/campaign_data.h"
#include "engine/core/contains.h"

namespace Zal {

void CampaignMissionProgression::Describe(Fields& fields) {
  fields("mguid", MissionGUID);
  fields("bmnd", BaseMissionNotDone);
  fields("csol", CompletedSpecialObjectives, Engine::Optional{});
}

bool CampaignMissionProgression::IsSpecialObjectiveComplete(int32_t index) const {
  return Engine::Contains(CompletedSpecialObjectives, index);
}

bool CampaignMissionProgression::IsSpecialObjectiveNew(int32_t index) const {
  return Engine::Contains(NewlyCompletedSpecialObjectives, index);
}

void CampaignProgression::Describe(Fields& fields) {
  fields("cdguid", CampaignDataGuid, Engine::Optional{});
  fields("ccl", ClearedChapters, Engine::Optional{});
  fields("cml", MissionsProgressions, Engine::Optional{});
  fields("ct", PlayerSavedTeam, Engine::Optional{});
}

const CampaignMissionProgression* CampaignProgression::GetCampaignMissionProgression(
    const std::string& missionGuid) const {
  const auto found =
      std::ranges::find(MissionsProgressions, missionGuid, &CampaignMissionProgression::MissionGUID);
  return found == MissionsProgressions.end() ? nullptr : &*found;
}

CampaignMissionProgression& CampaignProgression::MakeMissionProgression(const std::string& missionGuid) {
  const auto found =
      std::ranges::find(MissionsProgressions, missionGuid, &CampaignMissionProgression::MissionGUID);
  if (found != MissionsProgressions.end()) return *found;
  return MissionsProgressions.emplace_back(
      CampaignMissionProgression{.MissionGUID = missionGuid, .BaseMissionNotDone = true});
}

bool CampaignProgression::IsClearedOrCompletedState(const std::string& missionGuid) const {
  const CampaignMissionProgression* progression = GetCampaignMissionProgression(missionGuid);
  return progression && !progression->BaseMissionNotDone;
}

bool CampaignProgression::IsCompletedState(const std::string& missionGuid) const {
  const auto mission = DataLink<CampaignMissionData>(missionGuid).GetNoWarning();
  return mission && IsClearedOrCompletedState(missionGuid) &&
         GetCampaignMissionProgression(missionGuid)->CompletedSpecialObjectives.size() ==
             mission->SpecialObjectives.size();
}

std::vector<std::string> CampaignProgression::GetClearedMissions() const {
  std::vector<std::string> cleared;
  for (const CampaignMissionProgression& mission : MissionsProgressions) {
    if (!mission.BaseMissionNotDone) cleared.push_back(mission.MissionGUID);
  }
  return cleared;
}

void CampaignProgression::MarkNewSince(const CampaignProgression& former) {
  for (CampaignMissionProgression& mission : MissionsProgressions) {
    const CampaignMissionProgression* before = former.GetCampaignMissionProgression(mission.MissionGUID);
    mission.NewlyCompletedSpecialObjectives = mission.CompletedSpecialObjectives;
    std::erase_if(mission.NewlyCompletedSpecialObjectives,
                  [&](int32_t index) { return before && before->IsSpecialObjectiveComplete(index); });
  }
}

}  // namespace Zal
