// Why nothing can be bought, or a purchase came to nothing, with the codes by which support finds it, as "O8-7".
#pragma once
#include "engine/core/object.h"
#include "net/runtime/error.h"

namespace Zal {

// The numbers of both are part of the codes.
enum class StoreInitializationErrorReason : uint16_t {
  Unknown,
  Request,  // the server doesn't say what is sold
  PurchasingUnavailable,
  NoProductsAvailable,
  AppNotKnown
};
std::span<const Engine::EnumerationName> NamesOf(StoreInitializationErrorReason);

class StoreInitializationError : public OrvexNet::Error<StoreInitializationErrorReason> {
 public:
  explicit StoreInitializationError(StoreInitializationErrorReason reason);
  uint16_t ModuleErrorCode() const override { return 7; }
};

enum class PurchaseErrorReason : uint16_t {
  Unknown,
  Request,  // the server doesn't answer
  PurchasingUnavailable,
  ExistingPurchasePending,
  ProductUnavailable,
  UserCancelled = 6,
  PaymentDeclined = 7,
  PurchaseDeferred = 11
};
std::span<const Engine::EnumerationName> NamesOf(PurchaseErrorReason);

// As the event of a payment brings it (EventDelegate::InAppPurchaseDoneEvent).
class IPurchaseError : public Engine::Object, public OrvexNet::Error<PurchaseErrorReason> {
 public:
  using Error::Error;
};

class PurchaseError : public IPurchaseError {
 public:
  explicit PurchaseError(PurchaseErrorReason reason);
  uint16_t ModuleErrorCode() const override { return 8; }
};

}  // namespace Zal
