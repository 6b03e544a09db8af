// The gift that follows a purchase for real money: rewards that open one after the other, over days. The first purchase
// brings one, and so does one after a long while without any.
//
//   PlayerSave::Instance().Get<FtciSave>()
#pragma once
#include <optional>

#include "data/records/events/feature_events.h"
#include "data/records/resources/reward_track_data.h"
#include "data/records/social/ftci_data.h"

namespace Zal {

enum class GiftRewardState : int32_t { Locked, Unlocked, Claimed };

struct FtciGiftState {
  void Describe(Fields& fields);
  std::string GiftDataGuid;
  std::vector<GiftRewardState> GiftRewardStates;  // the main reward's, then those of the others
  bool IsFirstPurchaseGift = false;
};

struct FtciSave {
  void Describe(Fields& fields);
  std::optional<FtciGiftState> Gift;  // none when there is nothing left to collect
  bool IsFirstPurchaseGiftClaimed = false;
  int64_t LastRewardUnlockedTimestamp = 0;  // in milliseconds since 1970
  std::string UnseenCompletedGiftDataGuid;  // he has collected all of it, and wasn't congratulated yet
  bool IntroPopupSeen = false;
  int64_t LastGiftPurchasePriceInUsCents = 0;
};

// A reward of a gift.
struct FtciGiftRewardModel {
  int32_t OriginalIndex = 0;  // 0 is the main one
  Ptr<Zal::DelayedRewards> DelayedRewards;
  GiftRewardState State = GiftRewardState::Locked;
  bool IsUnlockedNext = false;
  int64_t IsUnlockedAtInMs = 0;  // of the next one: when it opens, in milliseconds since 1970

  bool IsMainReward() const { return OriginalIndex == 0; }
  // Counted from 1.
  int32_t Day() const { return DelayedRewards->DelayInHours / 24 + 1; }
};
using FtciGiftRewards = std::vector<FtciGiftRewardModel>;

// In the order in which they open; nothing for a gift that there is no record of.
FtciGiftRewards RewardsOf(const std::string& giftDataGuid, GiftRewardState state);
// Those of the gift that the player is collecting.
FtciGiftRewards RewardsOf(const FtciSave& save);

// What is given to whom: the usual rules, or those of the running event that ends first.
Ptr<FtciConfigData> FindGiftRules(std::vector<Ptr<FtciAbTestEvent>> running);

}  // namespace Zal
