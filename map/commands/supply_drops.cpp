#include "map/commands/supply_drops.h"

#include "commands/rewards/reward_list.h"
#include "events/map_events.h"
#include "features/rewards/collect.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

namespace {

std::optional<std::string> TextArgument(const Parameters& arguments, const char* name) {
  if (!arguments.hasParam(name)) return std::nullopt;
  return arguments.getParam<std::string>(name);
}

}  // namespace

// --- What is known of the objects

void GetSupplyDrop_Dispatcher::CommandCallBack(const Ptr<GetSupplyDrop_Response>& response) {
  if (response && response->Ok) {
    auto& timers = PlayerSave::Instance().MapObjectTimeSaves;
    timers.clear();
    // Of several records for one object, the first counts.
    for (const auto& timer : response->MapObjectTimer) timers.try_emplace(timer->Id, timer);
    MapObjectSave save;
    for (const auto& interaction : response->MapObjectInteractions)
      save.Interactions.try_emplace(interaction->Id, interaction);
    PlayerSave::Instance().Set(save);
  }
  EventDelegate::FireSupplyDropRetrieved(response);
}

// --- Opening one

void CollectSupplyDrop_Dispatcher::Fill(CollectSupplyDrop_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.TimerId = Arguments().getParam<int64_t>(Keys::TIMER_ID);
  request.ConfigurationId = Arguments().getParam<std::string>(Keys::CONFIGURATION_ID);
  request.DistanceState = Arguments().getParam<std::string>(Keys::DISTANCE);
  request.EventTrackingId = TextArgument(Arguments(), Keys::EVENT_TRACKING_ID);
  request.InteractionCapFeatureId = TextArgument(Arguments(), Keys::INTERACTION_CAP_FEATURE_ID);
}

Reward::Rewards CollectSupplyDrop_Dispatcher::Take(const CollectSupplyDrop_Response& response) const {
  MapObjectSave& save = PlayerSave::Instance().Get<MapObjectSave>();
  if (const auto& timer = response.ClickedSupplyDrop) {
    save.SupplyDrops[timer->Id].PreviousCollectTime = MapObjectSave::TimerOf(timer->Id)->LastInteractionTime;
    PlayerSave::Instance().MapObjectTimeSaves[timer->Id] = timer;
  }
  if (response.Interaction) save.Interactions[response.Interaction->Id] = response.Interaction;
  const Reward::Rewards rewards = CollectionOf(response).Rewards;
  if (!rewards.empty())
    RewardCollectController::Instance().QueueRewards(rewards, response.MissedRewardId, {.IsFound = true});
  return rewards;
}

void CollectSupplyDrop_Dispatcher::CommandCallBack(const Ptr<CollectSupplyDrop_Response>& response) {
  EventDelegate::FireSupplyDropRewardHistoryReceivedEvent(response ? response->RewardHistory : "");
  const bool isCollected = HasSucceeded(response);
  Reward::Rewards rewards;
  if (isCollected) {
    rewards = Take(*response);
  } else if (response && response->Ok && response->ClickedSupplyDrop) {
    // It was opened before: the server knows when.
    PlayerSave::Instance().MapObjectTimeSaves[response->ClickedSupplyDrop->Id] = response->ClickedSupplyDrop;
  }
  if (Arguments().hasParam(Keys::CALLBACK)) {
    if (const auto callback = Arguments().getParam<OnSupplyDropCollected>(Keys::CALLBACK))
      callback(isCollected, rewards);
  }
  if (response) DailyLimits_Response::Take(response->DailyLimitsSave);
  EventDelegate::FireSupplyDropCollected(isCollected, rewards);
}

// --- Once more

void ResetCooldownSupplyDrop_Dispatcher::Fill(ResetCooldownSupplyDrop_Request& request) {
  request.TimerId = Arguments().getParam<int64_t>(Keys::TIMER_ID);
}

void ResetCooldownSupplyDrop_Dispatcher::CommandCallBack(
    const Ptr<ResetCooldownSupplyDrop_Response>& response) {
  if (HasSucceeded(response)) EventDelegate::FireResetSupplyDropCooldown(response);
}

}  // namespace Zal
