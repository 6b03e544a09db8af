#include "commands/purchase_gift/purchase_gift_save.h"

#include <algorithm>
#include <tuple>

#include "base/values/units_of_time.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"

namespace Zal {

using Engine::Optional;

void FtciGiftState::Describe(Fields& fields) {
  fields("gdg", GiftDataGuid);
  fields("grs", GiftRewardStates);
  fields("ifpg", IsFirstPurchaseGift, Optional{});
}

void FtciSave::Describe(Fields& fields) {
  fields("g", Gift, Optional{});
  fields("fpgc", IsFirstPurchaseGiftClaimed, Optional{});
  fields("llt", LastRewardUnlockedTimestamp, Optional{});
  fields("ucgdg", UnseenCompletedGiftDataGuid, Optional{});
  fields("ips", IntroPopupSeen, Optional{});
  fields("lgppiuc", LastGiftPurchasePriceInUsCents, Optional{});
}

FtciGiftRewards RewardsOf(const std::string& giftDataGuid, GiftRewardState state) {
  const auto gift = DataLink<FtciGiftData>(giftDataGuid).GetNoWarning();
  if (!gift || !gift->MainReward) {
    LogWrapper::LogError("There's no FtciGiftData for the guid " + giftDataGuid + ".");
    return {};
  }
  FtciGiftRewards rewards = {{.OriginalIndex = 0, .DelayedRewards = gift->MainReward, .State = state}};
  for (const auto& reward : gift->GiftRewards)
    rewards.push_back({.OriginalIndex = int32_t(rewards.size()), .DelayedRewards = reward, .State = state});
  std::ranges::stable_sort(rewards, {},
                           [](const auto& reward) { return reward.DelayedRewards->DelayInHours; });
  return rewards;
}

// Delays count from the gift's beginning, so that the wait between two rewards is the difference of theirs.
FtciGiftRewards RewardsOf(const FtciSave& save) {
  if (!save.Gift) return {};
  const auto& states = save.Gift->GiftRewardStates;
  FtciGiftRewards rewards = RewardsOf(save.Gift->GiftDataGuid, GiftRewardState::Locked);
  // The record may have changed meanwhile.
  std::erase_if(rewards, [&](const auto& reward) { return size_t(reward.OriginalIndex) >= states.size(); });
  int32_t reached = 0;
  for (FtciGiftRewardModel& reward : rewards) {
    reward.State = states[size_t(reward.OriginalIndex)];
    if (reward.State != GiftRewardState::Locked)
      reached = std::max(reached, reward.DelayedRewards->DelayInHours);
  }
  const auto next = std::ranges::find(rewards, GiftRewardState::Locked, &FtciGiftRewardModel::State);
  if (next == rewards.end()) return rewards;
  next->IsUnlockedNext = true;
  next->IsUnlockedAtInMs =
      save.LastRewardUnlockedTimestamp + (next->DelayedRewards->DelayInHours - reached) * Orvex::MS_PER_HOUR;
  return rewards;
}

Ptr<FtciConfigData> FindGiftRules(std::vector<Ptr<FtciAbTestEvent>> running) {
  std::ranges::sort(running, {}, [](const Ptr<FtciAbTestEvent>& event) {
    return std::tuple(event->Actual.UtcEndAt.ToUnixMilliseconds(), event->TrackingId);
  });
  if (!running.empty()) return running.front()->FtciConfigData.Get();
  const auto usual = GetConfiguration<FtciGlobalConfig>();
  return usual ? usual->DefaultConfig.Get() : nullptr;
}

}  // namespace Zal
