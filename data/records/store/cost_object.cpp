/*
 * Holds, checks and converts prices in real money or in a resource. Authored prices come in
 * through ConvertCostDataToCostObject, which looks at the runtime class and hands over to the
 * converter for that kind. IsValid checks how a price is made up and logs problems under the
 * caller's prefix, while IsPurchaseValid and CanBuy also ask the running game about real money. A
 * CostObject is read by which of its two parts is set; where both are, real money goes first in
 * buying and in the price text.
 */
#include "data/records/store/cost_object.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"

namespace Zal {

EnumerationNames NamesOf(CostType) {
  static constexpr auto NAMES = NumberedNames("rm", "r");
  return NAMES;
}

// PriceInCent isn't described, so a price that is read by its fields has 0 there until it is set,
// and IsPurchaseValid turns it down.
void RealMoneyCostObject::Describe(Fields& fields) {
  fields("pid", ProductKey);
  fields("tc", TrackingCategory);
  fields("tsc", TrackingSubCategory);
  fields("tpn", TrackingPackName);
}

void ResourceCostObject::Describe(Fields& fields) {
  fields("qt", QuantityType);
  fields("fqv", FixedQuantityValue);
  fields("miv", RangeQuantityMinValue);
  fields("mav", RangeQuantityMaxValue);
  fields("plq", PlayerLevelQuantityValue);
  fields("rd", ResourceTypeData);
}

void CostObject::Describe(Fields& fields) {
  fields("ct", CostType);
  fields("rmc", RealMoneyCost);
  fields("rc", ResourceCost);
}

// Real money

bool RealMoneyCostObject::IsValid(const std::string& errorPrefix) const {
  if (!ProductKey.empty()) return true;
  LogWrapper::LogError(errorPrefix + " has an invalid ProductKey inside the RealMoneyCostObject.");
  return false;
}

Ptr<RealMoneyCostObject> RealMoneyCostObject::ConvertRealMoneyCostToRealMoneyCostObject(
    const Ptr<RealMoneyCost>& cost) {
  if (!cost) {
    LogWrapper::LogWarning("ConvertRealMoneyCostToRealMoneyCostObject() realMoneyCost is null");
    return nullptr;
  }
  auto object = New<RealMoneyCostObject>();
  object->ProductKey = cost->ProductId;
  object->PriceInCent = cost->PriceInCent;
  object->TrackingCategory = cost->TrackingCategory;
  object->TrackingSubCategory = cost->TrackingSubCategory;
  object->TrackingPackName = cost->TrackingPackName;
  return object;
}

// Resources

int32_t ResourceCostObject::GetValue(int32_t level) const {
  // The first amount that is set wins: fixed, then range, then the list by level. With a fixed 50
  // and a range of 5 to 10, the answer is 50 at any level.
  if (FixedQuantityValue > 0) return FixedQuantityValue;
  if (RangeQuantityMinValue < RangeQuantityMaxValue) {
    return Range(RangeQuantityMinValue, RangeQuantityMaxValue).GetValue(level);
  }
  if (!PlayerLevelQuantityValue) return 0;
  return ByPlayerLevel::ValueAt(PlayerLevelQuantityValue->PlayerLevelQuantityList, level);
}

int32_t ResourceCostObject::CountQuantities(bool isByLevelValid) const {
  // A range counts only with a minimum of at least 1 and a greater maximum: 5 to 10 counts, 0 to
  // 10 and 5 to 5 don't.
  const bool hasRange = RangeQuantityMinValue >= 1 && RangeQuantityMinValue < RangeQuantityMaxValue;
  return (FixedQuantityValue > 0) + hasRange + (PlayerLevelQuantityValue && isByLevelValid);
}

bool ResourceCostObject::IsValid(const std::string& errorPrefix) const {
  // True without a list, too, so that a price with another amount doesn't fail for it. A broken
  // list isn't counted below, so alone it also brings the message about no valid quantities.
  const bool isByLevelValid = !PlayerLevelQuantityValue || PlayerLevelQuantityValue->IsValid(errorPrefix);
  const int32_t quantities = CountQuantities(isByLevelValid);
  if (quantities > 1) {
    LogWrapper::LogError(
        errorPrefix +
        " contains more than 1 quantity inside the ResourceCostObject. Please set only 1 quantity.");
  } else if (quantities == 0) {
    LogWrapper::LogError(errorPrefix +
                         " doesn't contain any valid quantities inside the ResourceCostObject.");
  }
  const bool hasResource = bool(GetResourceTypeData());
  if (!hasResource) {
    LogWrapper::LogError(errorPrefix + " has an invalid ResourceTypeData inside the ResourceCostObject.");
  }
  return isByLevelValid && quantities == 1 && hasResource;
}

namespace {

// Answers false for an amount of another kind.
bool CopyAmount(const Ptr<Quantity>& amount, ResourceCostObject& cost) {
  if (const auto fixed = amount.As<FixedQuantity>()) {
    cost.FixedQuantityValue = fixed->Value;
  } else if (const auto range = amount.As<Range>()) {
    cost.RangeQuantityMinValue = range->Min;
    cost.RangeQuantityMaxValue = range->Max;
  } else if (const auto byLevel = amount.As<ByPlayerLevel>()) {
    // The live-event form keeps the list in an object of its own, which has to be made first.
    cost.PlayerLevelQuantityValue = New<PlayerLevelQuantityObject>();
    cost.PlayerLevelQuantityValue->PlayerLevelQuantityList = byLevel->QuantityList;
  } else {
    return false;
  }
  return true;
}

// Names the class that the object really has, not T. The null test comes first because the object
// is dereferenced.
template <class T>
std::string ClassOf(const Ptr<T>& object) {
  return object ? Engine::ReadableTypeName(typeid(*object).name()) : "null";
}

}  // namespace

Ptr<ResourceCostObject> ResourceCostObject::ConvertResourceCostToResourceCostObject(
    const Ptr<ResourceCost>& cost) {
  if (!cost) {
    LogWrapper::LogWarning("ConvertResourceCostToResourceCostObject() resourceCost is null");
    return nullptr;
  }
  auto object = New<ResourceCostObject>();
  // An amount of an unknown kind makes the whole price null rather than one that costs 0.
  if (!CopyAmount(cost->Amount, *object)) {
    LogWrapper::LogWarning("ConvertResourceCostToResourceCostObject() amount(" + ClassOf(cost->Amount) +
                           ") is undefined");
    return nullptr;
  }
  object->ResourceTypeData = cost->ResourceData;
  return object;
}

// Either

bool CostObject::IsValid(const std::string& errorPrefix) const {
  if (!HasCost()) {
    LogWrapper::LogError(errorPrefix +
                         " doesn't contain a RealMoneyCost or a ResourceCost inside the CostObject. Please "
                         "select one.");
    return false;
  }
  const bool hasBoth = RealMoneyCost && ResourceCost;
  if (hasBoth) {
    LogWrapper::LogError(errorPrefix +
                         " contains both a RealMoneyCost and a ResourceCost inside the CostObject. Please "
                         "only select one.");
  }
  // Both parts are checked before the results are joined, so a price with two bad parts gets a
  // message for each.
  const bool isMoneyValid = !RealMoneyCost || RealMoneyCost->IsValid(errorPrefix);
  const bool isResourceValid = !ResourceCost || ResourceCost->IsValid(errorPrefix);
  return !hasBoth && isMoneyValid && isResourceValid;
}

bool CostObject::IsPurchaseValid() const {
  if (!RealMoneyCost) return bool(ResourceCost);
  if (RealMoneyCost->PriceInCent < 1) LogWrapper::LogError("PriceInCent is invalid.");
  return RunningGame::Current().IsProductAvailable(RealMoneyCost->ProductKey) &&
         RealMoneyCost->PriceInCent > 0;
}

bool CostObject::CanBuy() const {
  if (RealMoneyCost) return RunningGame::Current().CanMakePurchases() && IsPurchaseValid();
  return ResourceCost && ResourceCost->CanBuy();
}

std::string CostObject::GetCostString() const {
  if (RealMoneyCost) return Zal::RealMoneyCost::GetPriceText(RealMoneyCost->ProductKey);
  if (!ResourceCost) return "";
  // The watch text is for an ad whose amount at level 0 is under 1; an ad with a greater amount
  // shows it like any other price.
  if (IsAd && ResourceCost->GetValue(0) < 1) return Localize("IDS_WATCH_SPRITE");
  return ResourceCost->GetCostString();
}

Ptr<CostObject> CostObject::ConvertCostDataToCostObject(const Ptr<CostData>& cost) {
  if (!cost) return nullptr;
  auto object = New<CostObject>();
  if (const auto realMoney = cost.As<Zal::RealMoneyCost>()) {
    object->RealMoneyCost = RealMoneyCostObject::ConvertRealMoneyCostToRealMoneyCostObject(realMoney);
  } else if (const auto resource = cost.As<Zal::ResourceCost>()) {
    // For an amount of an unknown kind this stays null and the CostObject comes back without a
    // cost: HasCost is false, and IsValid rejects it.
    object->ResourceCost = ResourceCostObject::ConvertResourceCostToResourceCostObject(resource);
  } else {
    LogWrapper::LogWarning("ConvertCostDataToCostObject() costData(" + ClassOf(cost) + ") is undefined");
    return nullptr;
  }
  return object;
}

}  // namespace Zal
