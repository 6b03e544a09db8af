// What a purchase gives, as live events carry it and as the store works with it.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/store/product_data.h"

namespace Zal {

enum class ProductType { Resource, Reward, Subscription };
EnumerationNames NamesOf(ProductType);

struct ResourceProductObject : Orvex::GlimraObject {
  int32_t Amount = 0;
  DataLink<Zal::ResourceTypeData> ResourceTypeData;

  bool IsValid(const std::string& errorPrefix) const;
  RewardData::ResourceAmounts GetMaxResource() const;
  static Ptr<ResourceProductObject> ConvertResourceProductToResourceProductObject(
      const Ptr<ResourceProduct>& product);

  void Describe(Fields& fields) override;
};

struct RewardProductObject : Orvex::GlimraObject {
  DataLink<Zal::RewardData> RewardData;

  bool IsValid(const std::string& errorPrefix) const;
  Zal::RewardData::ResourceAmounts GetMaxResource() const;
  static Ptr<RewardProductObject> ConvertRewardProductToRewardProductObject(
      const Ptr<RewardProduct>& product);

  void Describe(Fields& fields) override;
};

struct SubscriptionProductObject : Orvex::GlimraObject {
  DataLink<Zal::RewardData> RewardData;

  bool IsValid(const std::string& errorPrefix) const;
  static Ptr<SubscriptionProductObject> ConvertSubscriptionProductToSubscriptionProductObject(
      const Ptr<SubscriptionProduct>& product);

  void Describe(Fields& fields) override;
};

// One of the three is set.
struct ProductObject : Orvex::GlimraObject {
  Zal::ProductType ProductType = Zal::ProductType::Resource;
  Ptr<ResourceProductObject> ResourceProduct;
  Ptr<RewardProductObject> RewardProduct;
  Ptr<SubscriptionProductObject> SubscriptionProduct;

  bool IsValid(const std::string& errorPrefix) const;
  RewardData::ResourceAmounts GetMaxResource() const;
  static Ptr<ProductObject> ConvertProductDataToProductObject(const Ptr<ProductData>& product);

  void Describe(Fields& fields) override;
};

}  // namespace Zal
