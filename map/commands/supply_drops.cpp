#include "map/commands/supply_drops.h"

#include "events/map_events.h"
#include "features/rewards/collect.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"

namespace Zal {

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

void TakeOver(const CollectSupplyDrop_Response& opened) {
  MapObjectSave& save = PlayerSave::Instance().Get<MapObjectSave>();
  if (const auto& timer = opened.ClickedSupplyDrop) {
    save.SupplyDrops[timer->Id].PreviousCollectTime = MapObjectSave::TimerOf(timer->Id)->LastInteractionTime;
    PlayerSave::Instance().MapObjectTimeSaves[timer->Id] = timer;
  }
  if (opened.Interaction) save.Interactions[opened.Interaction->Id] = opened.Interaction;
  const Reward::Rewards rewards = CollectionOf(opened).Rewards;
  if (!rewards.empty())
    RewardCollectController::Instance().QueueRewards(rewards, opened.MissedRewardId, {.IsFound = true});
  DailyLimits_Response::Take(opened.DailyLimitsSave);
  EventDelegate::FireSupplyDropRewardHistoryReceivedEvent(opened.RewardHistory);
}

void TakeOverRefusal(const CollectSupplyDrop_Response& refused) {
  if (refused.Ok && refused.ClickedSupplyDrop)
    PlayerSave::Instance().MapObjectTimeSaves[refused.ClickedSupplyDrop->Id] = refused.ClickedSupplyDrop;
  DailyLimits_Response::Take(refused.DailyLimitsSave);
}

}  // namespace Zal
