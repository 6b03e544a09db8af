#include "commands/gifts/donation_save.h"

#include <algorithm>

namespace Zal {

using Engine::Optional;

void DonationItem::Describe(Fields& fields) {
  fields("dt", NumberTimeDonated);
  fields("et", ExpirationTime);
}

void DonationMap::Describe(Fields& fields) { fields("m", Donations, Optional{}); }

int64_t GiftPeriodInfo::GetGiftRewardsAccumulated(int64_t resourceId) const {
  const auto known = std::ranges::find(GiftRewardsAccumulated, resourceId, &TypeAmount::ResourceType);
  return known == GiftRewardsAccumulated.end() ? 0 : known->ResourceAmount;
}

void GiftPeriodInfo::AddReward(int64_t resourceId, int64_t amount) {
  auto known = std::ranges::find(GiftRewardsAccumulated, resourceId, &TypeAmount::ResourceType);
  if (known == GiftRewardsAccumulated.end()) {
    GiftRewardsAccumulated.emplace_back();
    known = std::prev(GiftRewardsAccumulated.end());
    known->ResourceType = resourceId;
  }
  known->ResourceAmount += amount;
}

void GiftDailyInfo::Describe(Fields& fields) {
  fields("rl", GiftRewardsAccumulated, Optional{});
  fields("dgr", GiftsRequested);
  fields("dgd", DonationsMade);
  fields("nt", NextRequestTime);
}

void GiftWeeklyInfo::Describe(Fields& fields) {
  fields("rl", GiftRewardsAccumulated, Optional{});
  fields("wgr", GiftsRequested);
  fields("wgd", DonationsMade);
  fields("nat", NextRequestTime);
}

void DonationSave::Describe(Fields& fields) {
  fields("dm", DonationMap, Optional{});
  fields("sgi", GiftDailyInfo, Optional{});
  fields("sgwi", GiftWeeklyInfo, Optional{});
}

int64_t DonationSave::GetNumberTimeDonated(int64_t giftId) const {
  const auto known = DonationMap.Donations.find(std::to_string(giftId));
  return known == DonationMap.Donations.end() ? 0 : known->second.NumberTimeDonated;
}

GiftPeriodInfo* DonationSave::InfoOf(SocialGiftType type) {
  if (type == SocialGiftType::DailyGift) return &GiftDailyInfo;
  return type == SocialGiftType::WeeklyGift ? &GiftWeeklyInfo : nullptr;
}

}  // namespace Zal
