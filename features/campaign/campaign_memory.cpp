/*
 * Keeps the campaign's memory in the device's local data, as plain strings and lists of strings
 * under keys of the account. The shown progress is spread over three entries that belong together:
 * the campaign's guid, the cleared chapters and the missions, each of these packed into one text.
 * Write and Read must stay exact opposites, or the next comparison would find changes that never
 * happened.
 */
#include "features/campaign/campaign_memory.h"

#include "base/values/text.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"

namespace Zal {

namespace {

// Used as it is, without KeyOf, which is why the choice holds for all accounts on the device.
constexpr const char* UNASKED = "ShowGoToCampaignConfirmation";
// Part of the stored format: with other characters, entries saved earlier would be misread. A guid
// mustn't contain the first or begin with the second.
constexpr char SEPARATOR = '/', NOT_WON = '-';

LocalDataManager& Data() { return LocalDataManager::Instance(); }

std::string KeyOf(const char* what) { return OwnKey("Campaign") + "." + what; }

// "mission_meadow_5/0/1": the mission, and the objectives that are reached.
std::string Write(const CampaignMissionProgression& mission) {
  std::string text = (mission.BaseMissionNotDone ? std::string(1, NOT_WON) : "") + mission.MissionGUID;
  for (const int32_t objective : mission.CompletedSpecialObjectives)
    text += SEPARATOR + std::to_string(objective);
  return text;
}

// "-mission_meadow_5/0" gives the guid mission_meadow_5, not won, with objective 0 reached. The
// sign is cut off the first part, as the guid has to match the campaign's own.
CampaignMissionProgression Read(const std::string& text) {
  std::vector<std::string> parts = Orvex::Split(text, SEPARATOR);
  CampaignMissionProgression mission;
  mission.BaseMissionNotDone = text.starts_with(NOT_WON);
  mission.MissionGUID = parts.front().substr(mission.BaseMissionNotDone ? 1 : 0);
  for (size_t i = 1; i < parts.size(); i++)
    mission.CompletedSpecialObjectives.push_back(std::atoi(parts[i].c_str()));
  return mission;
}

}  // namespace

// The campaign's guid doubles as the sign that something was stored; a progress saved without one
// counts as not shown.
bool CampaignMemory::HasShownProgress() { return !Data().LoadStringEntry(KeyOf("Shown"), "").empty(); }

// Only the fields that SetShownProgress has stored are filled; the others keep their defaults.
CampaignProgression CampaignMemory::GetShownProgress() {
  CampaignProgression progress;
  progress.CampaignDataGuid = Data().LoadStringEntry(KeyOf("Shown"), "");
  progress.ClearedChapters = Data().LoadStringListEntry(KeyOf("ShownChapters"));
  for (const std::string& mission : Data().LoadStringListEntry(KeyOf("ShownMissions")))
    progress.MissionsProgressions.push_back(Read(mission));
  return progress;
}

void CampaignMemory::SetShownProgress(const CampaignProgression& progress) {
  std::vector<std::string> missions;
  for (const auto& mission : progress.MissionsProgressions) missions.push_back(Write(mission));
  Data().SaveSingleEntry(KeyOf("Shown"), progress.CampaignDataGuid);
  Data().SaveListEntry(KeyOf("ShownChapters"), progress.ClearedChapters);
  Data().SaveListEntry(KeyOf("ShownMissions"), missions);
}

CampaignMemory::Guids CampaignMemory::GetSeenMissions() {
  return Data().LoadStringListEntry(KeyOf("SeenMissions"));
}
void CampaignMemory::SetSeenMissions(const Guids& missions) {
  Data().SaveListEntry(KeyOf("SeenMissions"), missions);
}

std::string CampaignMemory::GetLastMissionTried() {
  return Data().LoadStringEntry(KeyOf("LastMissionTried"), "");
}
void CampaignMemory::SetLastMissionTried(const std::string& missionGuid) {
  Data().SaveSingleEntry(KeyOf("LastMissionTried"), missionGuid);
}

bool CampaignMemory::GoesToCampaignUnasked() { return Data().LoadBoolEntry(UNASKED, false); }
void CampaignMemory::SetGoesToCampaignUnasked(bool isUnasked) { Data().SaveSingleEntry(UNASKED, isUnasked); }

}  // namespace Zal
