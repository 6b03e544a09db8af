// Stands in for the store of the device's platform, and charges nobody: the player chooses on the system's sheet how his
// payment goes. What is paid is remembered on the device until somebody confirms it, whatever happens to the game meanwhile.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/records/store/store_item_object.h"
#include "engine/core/object.h"
#include "engine/fields/fields.h"
#include "engine/tasks/task.h"
#include "store/purchases/purchase_errors.h"

namespace Zal {

struct Transaction {
  void Describe(Engine::Fields& fields);
  std::string Id;
  std::string ProductKey;
  std::string StoreItemGuid;  // what it pays for: several items may cost the same product
  std::string NameKey;        // as the player has read it
  int64_t AccountId = 0;      // whose purchase it is: others may play on the same device
  // When whom he had to ask first pays: in milliseconds since 1970, by the device's clock. 0 for what he has paid himself.
  int64_t PaidAt = 0;
  bool IsReported = false;  // to analytics
};

struct PaymentResult {
  // None for a payment that went well.
  std::optional<PurchaseErrorReason> Error;
  std::optional<Zal::Transaction> Transaction;
};

// As the event of a payment brings it, unless it brings an error (EventDelegate::InAppPurchaseDoneEvent).
class IRegisterTransactionInformation : public Engine::Object {
 public:
  IRegisterTransactionInformation(Transaction paid, Engine::Ptr<StoreItemObject> item, std::string context,
                                  std::string subContext)
      : Paid(std::move(paid)),
        Item(std::move(item)),
        Context(std::move(context)),
        SubContext(std::move(subContext)) {}
  const Transaction Paid;
  const Engine::Ptr<StoreItemObject> Item;
  const std::string Context, SubContext;  // where in the game (analytics/hub/tracking_words.h)
};

struct PlatformStore {
  // Who has to ask first pays so many seconds later.
  static constexpr int64_t DEFERRED_SECONDS = 60;

  // The price as the player reads it.
  static Engine::Task<PaymentResult> Purchase(Engine::Ptr<StoreItemObject> item, std::string price);
  // Of the player, also those that somebody has yet to pay.
  static std::vector<Transaction> UnderWay();
  // Those that are paid by now.
  static std::vector<Transaction> Unconfirmed();
  // Answers whether nobody has done so yet. The game may end before the goods are here.
  static bool MarkReported(const std::string& transactionId);
  // The goods have been delivered.
  static void Confirm(const std::string& transactionId);
};

}  // namespace Zal
