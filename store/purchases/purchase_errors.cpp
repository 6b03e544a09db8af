#include "store/purchases/purchase_errors.h"

#include <algorithm>

#include "base/values/text.h"

namespace Zal {

using Engine::EnumerationName;

namespace {

template <class Reason>
std::string MessageOf(const char* text, Reason reason) {
  const auto names = NamesOf(reason);
  const auto named = std::ranges::find(names, static_cast<int32_t>(reason),
                                       [](const auto& name) { return int32_t(name.Number); });
  return Orvex::Format(text, named == names.end() ? "" : std::string(named->Name));
}

}  // namespace

std::span<const EnumerationName> NamesOf(StoreInitializationErrorReason) {
  static constexpr EnumerationName NAMES[] = {{0, "Unknown"},
                                              {1, "Request"},
                                              {2, "PurchasingUnavailable"},
                                              {3, "NoProductsAvailable"},
                                              {4, "AppNotKnown"}};
  return NAMES;
}

std::span<const EnumerationName> NamesOf(PurchaseErrorReason) {
  static constexpr EnumerationName NAMES[] = {{0, "Unknown"},
                                              {1, "Request"},
                                              {2, "PurchasingUnavailable"},
                                              {3, "ExistingPurchasePending"},
                                              {4, "ProductUnavailable"},
                                              {6, "UserCancelled"},
                                              {7, "PaymentDeclined"},
                                              {11, "PurchaseDeferred"}};
  return NAMES;
}

StoreInitializationError::StoreInitializationError(StoreInitializationErrorReason reason)
    : Error(reason, MessageOf("Nothing can be bought for real money: '{0}'.", reason)) {}

PurchaseError::PurchaseError(PurchaseErrorReason reason)
    : IPurchaseError(reason, MessageOf("The device's payments returned an error: '{0}'.", reason)) {}

}  // namespace Zal
