#include "features/rewards/lists/reward_preview.h"

#include "core/params/parameters.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "features/rewards/lists/popup_buy_confirmation.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "map/habitats/popup_scent_xray_info.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.UI.Reward.Preview");

// A collectible, or a list of one currency.
bool IsSingleThing(const Ptr<RewardData>& reward) {
  const auto list = reward.As<RewardList>();
  return reward.As<RewardCollectibleData>() ||
         (list && list->List.size() == 1 && list->List.front().GetReward().As<RewardCurrencyData>());
}

}  // namespace

bool RewardPreview::HasContents(const RewardData& reward) {
  const RewardPreviewCell kind = reward.GetPreviewCell();
  return kind == RewardPreviewCell::Incubator || kind == RewardPreviewCell::Scent;
}

void RewardPreview::Open(const Rewards& rewards, const std::string& bundleName, RewardPlace place) {
  const RewardLevel level(place.Level);
  const auto parameters = New<Parameters>();
  const Ptr<RewardData> reward = rewards.size() == 1 ? rewards.front() : nullptr;
  if (reward.As<RewardIncubatorV2Data>()) {
    RewardPlace& reported = Engine::World::Current().Get<RewardPlace>();
    reported = place;
    RunningGame::Current().OpenIncubatorPreview(reward);
    reported = {};
  } else if (const auto scent = reward.As<RewardPheromoneData>()) {
    parameters->addParam(PopupScentXRayInfo::PHEROMONE_DATA,
                         scent->PheromoneResource.GetOrDefault()->PheromoneData.Get());
    PopupManager::Instance().Show(PopupScentXRayInfo::POPUP_ID, parameters);
  } else if (reward && IsSingleThing(reward)) {
    parameters->addParam(PopupBuyConfirmation::IS_PURCHASABLE, false);
    parameters->addParam(PopupBuyConfirmation::FREE_REWARD,
                         std::optional(reward->GetRewardPreview().front()));
    PopupBuyConfirmation::OpenPopup(parameters);
  } else if (!rewards.empty()) {
    PopupRewardList::OpenPreview(bundleName, rewards);
  } else {
    Logger.LogError("There is no reward to look at.");
  }
}

}  // namespace Zal
