// Where the data manager finds achievements, and the periods of missions.
#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

std::vector<Ptr<AchievementGroupStaticData>> DataManager::GetAllAchievementGroupDatas() {
  return Data.AchievementGroupStaticData.Records();
}

Ptr<AchievementV2Data> DataManager::GetAchievementV2DataFromGuid(const std::string& guid) {
  return Data.AchievementV2Data.Find(guid);
}

// Follows each achievement to its reward list and on to the collectibles given there. The result
// is keyed by the achievement's guid and is empty when nothing awards the collectible.
Orvex::Dictionary<std::string, Ptr<AchievementV2Data>> DataManager::GetAchievementAwardCollectible(
    const CollectibleTypeData& collectible) {
  Orvex::Dictionary<std::string, Ptr<AchievementV2Data>> achievements;
  for (const auto& [guid, achievement] : Data.AchievementV2Data.Dictionary()) {
    const Ptr<RewardList> rewards = achievement->Rewards.GetNoWarning();
    // Without a reward list there is nothing to search, and the call below would go through null.
    if (!rewards) continue;
    const bool awardsIt = std::ranges::any_of(rewards->GetRewardsDict(), [&](const auto& entry) {
      // A reward of another class, or one whose link leads to no collectible, counts as no match.
      // The search stops at the first match, so a list that gives the collectible twice still adds
      // its achievement once.
      const Ptr<RewardCollectibleData> reward = entry.second.template As<RewardCollectibleData>();
      const auto given = reward ? reward->CollectibleData.GetNoWarning() : nullptr;
      return given && given->Id == collectible.Id;
    });
    if (awardsIt) achievements.Add(guid, achievement);
  }
  return achievements;
}

Ptr<MissionV2TimePeriodData> DataManager::GetMissionV2TimePeriodDataFromGuid(const std::string& guid) {
  return Data.MissionV2TimePeriodData.Find(guid);
}

}  // namespace Zal
