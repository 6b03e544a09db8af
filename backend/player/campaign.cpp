#include "backend/player/campaign.h"

#include <algorithm>

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "backend/player/ftue.h"
#include "commands/campaign/campaign_states.h"
#include "data/records/tutorials/tutorial_step.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

bool IsAmong(const OwnMissions& own, const std::string& missionId) {
  return Engine::Contains(own, missionId, &Link::Guid);
}

CampaignData::ChapterLink ChapterOf(const CampaignData& campaign, const std::string& missionId,
                                    const OwnMissions& own) {
  return IsAmong(own, missionId) ? campaign.FirstChapter : campaign.GetChapterDataLink(missionId);
}

}  // namespace

OwnMissions MissionsOfTutorial(Account& player) {
  const auto tutorial = DataLink<FTUEData>(player.Get<Ftue>().FtueDataGuid).GetNoWarning();
  return tutorial ? tutorial->CampaignMissionData : OwnMissions();
}

bool Campaign::IsOpen(const std::string& missionId, const OwnMissions& own) const {
  const auto place = std::ranges::find(own, missionId, &Link::Guid);
  const bool isNext = place != own.end() && std::all_of(own.begin(), place, [this](const auto& earlier) {
                        return IsClearedOrCompletedState(earlier.Guid);
                      });
  return isNext || CampaignStates(*this).IsOpen(missionId);
}

void Campaign::ClearChapterOf(const std::string& missionId, const OwnMissions& own) {
  const auto link = ChapterOf(CampaignStates(*this).Campaign(), missionId, own);
  const auto chapter = link.GetNoWarning();
  const auto isWon = [this](const auto& mission) { return IsClearedOrCompletedState(mission.Guid); };
  const bool isCleared =
      chapter && std::ranges::all_of(IsAmong(own, missionId) ? own : chapter->Missions, isWon);
  if (isCleared && !Engine::Contains(ClearedChapters, link.Guid)) ClearedChapters.push_back(link.Guid);
}

void Campaign::Forget(const std::string& missionId, const OwnMissions& own) {
  std::erase_if(MissionsProgressions,
                [&missionId](const auto& mission) { return mission.MissionGUID == missionId; });
  std::erase(ClearedChapters, ChapterOf(CampaignStates(*this).Campaign(), missionId, own).Guid);
}

const Area CAMPAIGN_ANSWERS([](Answers& answers) {
  answers.IsChapterCleared = [](Account& player, const std::string& chapter) {
    return Engine::Contains(player.Get<Campaign>().ClearedChapters, chapter);
  };
});

}  // namespace Backend
