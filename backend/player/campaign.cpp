#include "backend/player/campaign.h"

#include <algorithm>

#include "data/records/map/campaign_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr const char* CAMPAIGN = "campaign";  // there is one

// By the ways that the campaign's chapters lead to others. An empty link when none has the mission.
CampaignChapterData::Link FindChapterOf(const std::string& missionId) {
  std::vector<CampaignChapterData::Link> chapters;
  const auto add = [&chapters](const CampaignChapterData::Link& link) {
    const bool isNew = std::ranges::count(chapters, link.Guid, &CampaignChapterData::Link::Guid) == 0;
    if (isNew && link.GetNoWarning()) chapters.push_back(link);
  };
  if (const auto campaign = DataLink<CampaignData>(CAMPAIGN).GetNoWarning()) add(campaign->FirstChapter);
  for (size_t i = 0; i < chapters.size(); ++i) {
    const auto chapter = chapters[i].GetNoWarning();
    if (std::ranges::count(chapter->Missions, missionId, &CampaignMissionData::Link::Guid) > 0)
      return chapters[i];
    for (const auto& next : chapter->NextChapters) add(next);
    add(chapter->NextDifficultyChapter);
  }
  return {};
}

}  // namespace

bool Campaign::IsOpen(const std::string& missionId) const {
  const auto chapter = FindChapterOf(missionId).GetNoWarning();
  if (!chapter) return false;
  const auto closed = std::ranges::find_if(
      chapter->Missions, [this](const auto& mission) { return !IsClearedOrCompletedState(mission.Guid); });
  const auto wanted = std::ranges::find(chapter->Missions, missionId, &CampaignMissionData::Link::Guid);
  return wanted <= closed;
}

void Campaign::ClearChapterOf(const std::string& missionId) {
  const auto link = FindChapterOf(missionId);
  const auto chapter = link.GetNoWarning();
  const bool isCleared = chapter && std::ranges::all_of(chapter->Missions, [this](const auto& mission) {
                           return IsClearedOrCompletedState(mission.Guid);
                         });
  if (isCleared && std::ranges::count(ClearedChapters, link.Guid) == 0) ClearedChapters.push_back(link.Guid);
}

}  // namespace Backend
