/*
 * Binds what a purchase gives to short keys and tells the most that it can bring; a link that
 * leads nowhere brings nothing.
 */
#include "data/records/store/product_data.h"

namespace Zal {

void ResourceProduct::Describe(Fields& fields) {
  fields("rt", ResourceData);
  fields("a", Amount);
}

void RewardProduct::Describe(Fields& fields) { fields("rwd", RewardData); }

// GetMaxResource isn't overridden for a subscription, so it answers with the base class's empty
// amounts.
void SubscriptionProduct::Describe(Fields& fields) { fields("rwd", RewardData); }

RewardData::ResourceAmounts ResourceProduct::GetMaxResource() const {
  const Ptr<Zal::ResourceTypeData> resource = ResourceData.GetNoWarning();
  return resource ? RewardData::ResourceAmounts{{resource, Amount}} : RewardData::ResourceAmounts();
}

RewardData::ResourceAmounts RewardProduct::GetMaxResource() const {
  const Ptr<Zal::RewardData> reward = RewardData.GetNoWarning();
  return reward ? reward->GetMaxResource() : Zal::RewardData::ResourceAmounts();
}

}  // namespace Zal
