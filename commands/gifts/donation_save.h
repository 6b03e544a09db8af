// What a player has asked his alliance for, and has given to others: today, this week, and of each request. Times are in
// milliseconds since 1970.
//
//   PlayerSave::Instance().Get<DonationSave>()
#pragma once
#include <map>
#include <string>

#include "commands/player/type_amount.h"
#include "data/records/social/social_gifting.h"

namespace Zal {

struct DonationItem {
  void Describe(Fields& fields);
  int64_t NumberTimeDonated = 0;
  int64_t ExpirationTime = 0;
};
struct DonationMap {
  void Describe(Fields& fields);
  std::map<std::string, DonationItem> Donations;  // by the request's id
};

// The counters of a day or of a week, which have other names on the line.
struct GiftPeriodInfo {
  int64_t GetGiftRewardsAccumulated(int64_t resourceId) const;
  void AddReward(int64_t resourceId, int64_t amount);

  std::vector<TypeAmount> GiftRewardsAccumulated;
  int64_t GiftsRequested = 0, DonationsMade = 0;
  int64_t NextRequestTime = 0;  // of the week: when the next one begins, by the player's clock
};
struct GiftDailyInfo : GiftPeriodInfo {
  void Describe(Fields& fields);
};
struct GiftWeeklyInfo : GiftPeriodInfo {
  void Describe(Fields& fields);
};

struct DonationSave {
  void Describe(Fields& fields);
  int64_t GetNumberTimeDonated(int64_t giftId) const;
  // None for what can't be given.
  GiftPeriodInfo* InfoOf(SocialGiftType type);
  const GiftPeriodInfo* InfoOf(SocialGiftType type) const {
    return const_cast<DonationSave*>(this)->InfoOf(type);
  }

  Zal::DonationMap DonationMap;
  Zal::GiftDailyInfo GiftDailyInfo;
  Zal::GiftWeeklyInfo GiftWeeklyInfo;
};

}  // namespace Zal
