// Which of a place's rewards is shown over it on the map, for players to look forward to.
#pragma once
#include <vector>

#include "data/records/forward.h"
#include "engine/core/ptr.h"

namespace Zal {

struct CampaignMissionRewardWrapper;

// None for most. Experience for the battle pass only counts while there is one.
Engine::Ptr<RewardData> FindWidgetReward(
    const std::vector<Engine::Ptr<CampaignMissionRewardWrapper>>& rewards);

}  // namespace Zal
