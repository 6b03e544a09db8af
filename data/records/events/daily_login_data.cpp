#include "data/records/events/daily_login_data.h"

#include "data/records/resources/quantity.h"

namespace Zal {

Ptr<IQuantity> DailyLoginGridRewardData::GetQuantity() const { return RewardQuantity; }
Ptr<IQuantity> DailyLoginBigGiftData::GetQuantity() const { return RewardQuantity; }

void DailyLoginGridRewardData::Describe(Fields& fields) {
  fields("rq", RewardQuantity);
  fields("rd", RewardData);
  fields("nli", NotificationLocId);
}

void DailyLoginGridData::Describe(Fields& fields) {
  fields("gd", GridDuration);
  fields("rr", RegularRewards);
  fields("vr", VipRewards);
}

void DailyLoginGridConfigData::Describe(Fields& fields) {
  fields("cg", CurrentGrid);
  fields("apd", AutoPopupDuration);
  fields("drh", DailyResetHour);
}

void DailyLoginBigGiftData::Describe(Fields& fields) {
  fields("lr", LoginRequirement);
  fields("rq", RewardQuantity);
  fields("rd", RewardData);
  fields("nli", NotificationLocId);
}

void DailyLoginBigGiftListData::Describe(Fields& fields) {
  fields("rbg", RegularBigGifts);
  fields("vbg", VipBigGifts);
}

}  // namespace Zal
