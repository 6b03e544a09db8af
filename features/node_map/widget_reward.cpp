#include "features/node_map/widget_reward.h"

#include "data/framework/running_game.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

Ptr<RewardData> FindWidgetReward(const std::vector<Ptr<CampaignMissionRewardWrapper>>& rewards) {
  for (const auto& reward : rewards) {
    const auto shown =
        reward && reward->ShowInWidget && reward->RewardItem ? reward->RewardItem->GetReward() : nullptr;
    const bool isOfPass = bool(shown.As<RewardBattlePassXpData>());
    if (shown && (!isOfPass || RunningGame::Current().IsBattlePassRunning())) return shown;
  }
  return nullptr;
}

}  // namespace Zal
