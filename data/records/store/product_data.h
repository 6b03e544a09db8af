// What a purchase gives.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

struct ProductData : Record {
  // The most that one purchase can bring, as RewardData tells it.
  virtual RewardData::ResourceAmounts GetMaxResource() const { return {}; }

 protected:
  ProductData() = default;
};

struct ResourceProduct : ProductData {
  DataLink<ResourceTypeData> ResourceData;
  int32_t Amount = 0;

  RewardData::ResourceAmounts GetMaxResource() const override;

  void Describe(Fields& fields) override;
};

struct RewardProduct : ProductData {
  DataLink<Zal::RewardData> RewardData;

  Zal::RewardData::ResourceAmounts GetMaxResource() const override;

  void Describe(Fields& fields) override;
};

// A subscription, with what comes with it at once.
struct SubscriptionProduct : ProductData {
  DataLink<Zal::RewardData> RewardData;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
