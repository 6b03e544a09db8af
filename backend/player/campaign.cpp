#include "backend/player/campaign.h"

#include <algorithm>

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "commands/campaign/campaign_states.h"

namespace Backend {

using namespace Zal;

bool Campaign::IsOpen(const std::string& missionId) const { return CampaignStates(*this).IsOpen(missionId); }

void Campaign::ClearChapterOf(const std::string& missionId) {
  const auto link = CampaignStates(*this).Campaign().GetChapterDataLink(missionId);
  const auto chapter = link.GetNoWarning();
  const bool isCleared = chapter && std::ranges::all_of(chapter->Missions, [this](const auto& mission) {
                           return IsClearedOrCompletedState(mission.Guid);
                         });
  if (isCleared && std::ranges::count(ClearedChapters, link.Guid) == 0) ClearedChapters.push_back(link.Guid);
}

void Campaign::Forget(const std::string& missionId) {
  std::erase_if(MissionsProgressions,
                [&missionId](const auto& mission) { return mission.MissionGUID == missionId; });
  std::erase(ClearedChapters, CampaignStates(*this).Campaign().GetChapterDataLink(missionId).Guid);
}

const Area CAMPAIGN_ANSWERS([](Answers& answers) {
  answers.IsChapterCleared = [](Account& player, const std::string& chapter) {
    return std::ranges::count(player.Get<Campaign>().ClearedChapters, chapter) > 0;
  };
});

}  // namespace Backend
