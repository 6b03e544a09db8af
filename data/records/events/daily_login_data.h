// The calendar of daily logins: a reward for each day of a grid, a better one for subscribers, and big gifts
// for many logins.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

struct DailyLoginGridRewardData : Record, IRewardItem {
  Ptr<Quantity> RewardQuantity;
  DataLink<Zal::RewardData> RewardData;
  std::string NotificationLocId;  // a localisation key

  Ptr<IQuantity> GetQuantity() const override;
  Ptr<Zal::RewardData> GetReward() const override { return RewardData.GetNoWarning(); }
  void Describe(Fields& fields) override;
};
using DailyLoginGridRewardDataWrapper = AuthoredObjectWrapper<DailyLoginGridRewardData>;

struct DailyLoginGridData : Record {
  using Rewards = std::vector<DataLink<DailyLoginGridRewardData>>;

  int32_t GridDuration = 0;  // in days
  Rewards RegularRewards;    // one for each day
  Rewards VipRewards;

  const Rewards& GetRewards(bool isVip) const { return isVip ? VipRewards : RegularRewards; }

  void Describe(Fields& fields) override;
};
using DailyLoginGridDataWrapper = AuthoredObjectWrapper<DailyLoginGridData>;

struct DailyLoginGridConfigData : Record {
  DataLink<DailyLoginGridData> CurrentGrid;
  int32_t AutoPopupDuration = 0;
  int32_t DailyResetHour = 0;  // in universal time

  void Describe(Fields& fields) override;
};
using DailyLoginGridConfigDataWrapper = AuthoredObjectWrapper<DailyLoginGridConfigData>;

struct DailyLoginBigGiftData : Record, IRewardItem {
  int32_t LoginRequirement = 0;  // open once the player has come on so many days
  Ptr<Quantity> RewardQuantity;
  DataLink<Zal::RewardData> RewardData;
  std::string NotificationLocId;  // a localisation key

  Ptr<IQuantity> GetQuantity() const override;
  Ptr<Zal::RewardData> GetReward() const override { return RewardData.GetNoWarning(); }
  void Describe(Fields& fields) override;
};
using DailyLoginBigGiftDataWrapper = AuthoredObjectWrapper<DailyLoginBigGiftData>;

struct DailyLoginBigGiftListData : Record {
  using Gifts = std::vector<DataLink<DailyLoginBigGiftData>>;

  Gifts RegularBigGifts;
  Gifts VipBigGifts;

  const Gifts& GetRewards(bool isVip) const { return isVip ? VipBigGifts : RegularBigGifts; }

  void Describe(Fields& fields) override;
};
using DailyLoginBigGiftListDataWrapper = AuthoredObjectWrapper<DailyLoginBigGiftListData>;

}  // namespace Zal
