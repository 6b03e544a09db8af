/*
 * Holds, checks and converts what a purchase gives: a resource, a reward or a subscription.
 * ConvertProductDataToProductObject picks the kind by the runtime class of the authored product
 * and fills in the matching part. IsValid wants exactly one part and passes the caller's prefix
 * down, so that the messages of the parts name the same owner. Conversion sets ProductType, but
 * IsValid and GetMaxResource go by the parts alone.
 */
#include "data/records/store/product_object.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

EnumerationNames NamesOf(ProductType) {
  static constexpr auto NAMES = NumberedNames("res", "rew", "s");
  return NAMES;
}

void ResourceProductObject::Describe(Fields& fields) {
  fields("a", Amount);
  fields("ro", ResourceTypeData);
}

void RewardProductObject::Describe(Fields& fields) { fields("rd", RewardData); }

void SubscriptionProductObject::Describe(Fields& fields) { fields("rd", RewardData); }

// All three parts are described whatever ProductType says, so it doesn't keep a second part from
// being set; IsValid catches that by counting.
void ProductObject::Describe(Fields& fields) {
  fields("pt", ProductType);
  fields("resp", ResourceProduct);
  fields("rewp", RewardProduct);
  fields("subp", SubscriptionProduct);
}

// A resource

bool ResourceProductObject::IsValid(const std::string& errorPrefix) const {
  const bool hasResource = bool(ResourceTypeData.GetNoWarning());
  if (!hasResource) {
    LogWrapper::LogError(errorPrefix + " has an invalid ResourceTypeData inside the ResourceProductObject.");
  }
  if (Amount <= 0) LogWrapper::LogError(errorPrefix + " has an amount of 0.");
  // Neither test returns early, so a product that lacks both resource and amount gets two
  // messages.
  return hasResource && Amount > 0;
}

RewardData::ResourceAmounts ResourceProductObject::GetMaxResource() const {
  const Ptr<Zal::ResourceTypeData> resource = ResourceTypeData.GetNoWarning();
  // The most is simply Amount: 100 gives one entry of 100. Without the resource there is nothing
  // to file it under, so the answer is empty.
  return resource ? RewardData::ResourceAmounts{{resource, Amount}} : RewardData::ResourceAmounts();
}

Ptr<ResourceProductObject> ResourceProductObject::ConvertResourceProductToResourceProductObject(
    const Ptr<ResourceProduct>& product) {
  if (!product) {
    LogWrapper::LogWarning("ConvertResourceProductToResourceProductObject() resourceProduct is null");
    return nullptr;
  }
  auto object = New<ResourceProductObject>();
  object->Amount = product->Amount;
  object->ResourceTypeData = product->ResourceData;
  return object;
}

// A reward

bool RewardProductObject::IsValid(const std::string& errorPrefix) const {
  const Ptr<Zal::RewardData> reward = RewardData.GetNoWarning();
  if (!reward) {
    LogWrapper::LogError(errorPrefix + " has a null RewardData inside the RewardProductObject.");
  } else if (!reward->IsValid()) {
    // Null has to be ruled out first, as this branch reads DevName from the reward.
    LogWrapper::LogError(errorPrefix + " has an invalid RewardData (" + reward->DevName +
                         ") inside the RewardProductObject.");
  } else {
    return true;
  }
  return false;
}

RewardData::ResourceAmounts RewardProductObject::GetMaxResource() const {
  const Ptr<Zal::RewardData> reward = RewardData.GetNoWarning();
  return reward ? reward->GetMaxResource() : Zal::RewardData::ResourceAmounts();
}

Ptr<RewardProductObject> RewardProductObject::ConvertRewardProductToRewardProductObject(
    const Ptr<RewardProduct>& product) {
  if (!product) {
    LogWrapper::LogWarning("ConvertRewardProductToRewardProductObject() rewardProduct is null");
    return nullptr;
  }
  auto object = New<RewardProductObject>();
  // The link is handed on without being followed, so a dead one passes here and comes to light in
  // IsValid.
  object->RewardData = product->RewardData;
  return object;
}

// A subscription

bool SubscriptionProductObject::IsValid(const std::string& errorPrefix) const {
  // It is enough that the link leads to a reward; unlike RewardProductObject, this doesn't call
  // the reward's own IsValid.
  if (RewardData.GetNoWarning()) return true;
  LogWrapper::LogError(errorPrefix + " has an invalid RewardData inside the SubscriptionProductObject.");
  return false;
}

Ptr<SubscriptionProductObject>
SubscriptionProductObject::ConvertSubscriptionProductToSubscriptionProductObject(
    const Ptr<SubscriptionProduct>& product) {
  if (!product) {
    LogWrapper::LogWarning(
        "ConvertSubscriptionProductToSubscriptionProductObject() subscriptionProduct is null");
    return nullptr;
  }
  auto object = New<SubscriptionProductObject>();
  object->RewardData = product->RewardData;
  return object;
}

// Any of them

bool ProductObject::IsValid(const std::string& errorPrefix) const {
  // Each part that is set adds 1: a resource and a reward make 2 and bring the second message.
  const int parts = bool(ResourceProduct) + bool(RewardProduct) + bool(SubscriptionProduct);
  if (parts == 0) {
    LogWrapper::LogError(errorPrefix +
                         " doesn't contain a ResourceProduct or a RewardProduct or a SubscriptionProduct "
                         "inside the ProductObject.");
  } else if (parts > 1) {
    LogWrapper::LogError(errorPrefix +
                         " contains more than one product inside the ProductObject. Max 1 must be selected.");
  }
  bool areValid = parts == 1;
  // The part's IsValid stands to the left of && so that it runs even when areValid is already
  // false. The other way round, its messages would be lost once there are two parts.
  if (ResourceProduct) areValid = ResourceProduct->IsValid(errorPrefix) && areValid;
  if (RewardProduct) areValid = RewardProduct->IsValid(errorPrefix) && areValid;
  if (SubscriptionProduct) areValid = SubscriptionProduct->IsValid(errorPrefix) && areValid;
  return areValid;
}

// Goes by the first part that is set, the resource before the reward. A subscription alone gives
// no amounts, just as SubscriptionProduct does on the authored side.
RewardData::ResourceAmounts ProductObject::GetMaxResource() const {
  if (ResourceProduct) return ResourceProduct->GetMaxResource();
  return RewardProduct ? RewardProduct->GetMaxResource() : RewardData::ResourceAmounts();
}

Ptr<ProductObject> ProductObject::ConvertProductDataToProductObject(const Ptr<ProductData>& product) {
  if (!product) {
    LogWrapper::LogWarning("ConvertProductDataToProductObject() productData is null");
    return nullptr;
  }
  auto object = New<ProductObject>();
  if (const auto resource = product.As<Zal::ResourceProduct>()) {
    object->ProductType = Zal::ProductType::Resource;
    // The product can't be null here, so the converter's own null test serves direct callers.
    object->ResourceProduct = ResourceProductObject::ConvertResourceProductToResourceProductObject(resource);
  } else if (const auto reward = product.As<Zal::RewardProduct>()) {
    object->ProductType = Zal::ProductType::Reward;
    object->RewardProduct = RewardProductObject::ConvertRewardProductToRewardProductObject(reward);
  } else if (const auto subscription = product.As<Zal::SubscriptionProduct>()) {
    object->ProductType = Zal::ProductType::Subscription;
    object->SubscriptionProduct =
        SubscriptionProductObject::ConvertSubscriptionProductToSubscriptionProductObject(subscription);
  } else {
    LogWrapper::LogWarning("ConvertProductDataToProductObject() productData(" +
                           Engine::ReadableTypeName(typeid(*product).name()) + ") is undefined");
    // Null drops the object made above, so no product without a part gets out.
    return nullptr;
  }
  return object;
}

}  // namespace Zal
