// Buys what the store sells. What the purchase brings is shown, and counted for the player, by itself; so are failures.
//
//   // None: it is his, or paid and on its way.
//   const ErrorStore error = co_await Buy(item, {.SubContext = TrackingSubContextType::Gift});
//
// Who doesn't wait writes Buy(item).Forget(). Others hear of it by EventDelegate::OnBuyTransactionDoneEvent, whose bag has the
// keys below. Nothing is asked of the player: StoreItemOffer (store/screens/) shows him first what he buys. Main thread.
#pragma once
#include "analytics/hub/tracking_words.h"
#include "commands/store/store_messages.h"
#include "core/params/parameter_key.h"
#include "data/records/store/store_item_object.h"
#include "engine/tasks/task.h"

namespace Zal {

enum class ErrorStore : int32_t {
  None,
  Unknown,
  InvalidCommand,
  NotEnoughResources,
  NotEnoughPurchases,
  OperationAlreadyProcessed,
  ThirdPartyValidation,
  InvalidOnlineOptions,
  Failed
};
// What the server's result says.
ErrorStore ErrorOf(std::string_view result);

struct PurchaseParameters {
  static constexpr Key<std::string> STORE_ITEM_ID = "storeItemId";  // its GUID
  static constexpr Key<ErrorStore> ERROR_CODE = "errorCode";
  static Ptr<Parameters> Make(const std::string& storeItemGuid, ErrorStore error);
};

struct PurchaseOrigin {
  // Where in the game, for analytics.
  std::string Context = TrackingContextType::Market;
  std::string SubContext = TrackingSubContextType::MissingData;
  // The player has watched an advertisement, which brings him something better, or anything at all.
  bool HasWatchedAd = false;
};

Engine::Task<ErrorStore> Buy(Ptr<StoreItemObject> item, PurchaseOrigin origin = {});

// Takes over what a purchase has changed, and shows what it brings. Answers that bring a purchase call it.
void TakeOverPurchase(const StorePurchase& purchase, bool isForRealMoney);
// Tells others that a purchase has ended, as Buy does by itself. What was paid for in real money ends with its goods.
void TellPurchaseDone(const std::string& storeItemGuid, ErrorStore error);

}  // namespace Zal
