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
  const CampaignStates states(*this);
  const bool isOwn = Engine::Contains(own, missionId, &Link::Guid);
  const auto link = isOwn ? states.Campaign().FirstChapter : states.Campaign().GetChapterDataLink(missionId);
  const auto chapter = link.GetNoWarning();
  const bool isCleared =
      chapter && std::ranges::all_of(isOwn ? own : chapter->Missions, [this](const auto& mission) {
        return IsClearedOrCompletedState(mission.Guid);
      });
  if (isCleared && !Engine::Contains(ClearedChapters, link.Guid)) ClearedChapters.push_back(link.Guid);
}

void Campaign::Forget(const std::string& missionId) {
  std::erase_if(MissionsProgressions,
                [&missionId](const auto& mission) { return mission.MissionGUID == missionId; });
  std::erase(ClearedChapters, CampaignStates(*this).Campaign().GetChapterDataLink(missionId).Guid);
}

const Area CAMPAIGN_ANSWERS([](Answers& answers) {
  answers.IsChapterCleared = [](Account& player, const std::string& chapter) {
    return Engine::Contains(player.Get<Campaign>().ClearedChapters, chapter);
  };
});

}  // namespace Backend
