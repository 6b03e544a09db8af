/*
 * Describes the messages of a purchase with real money and ties them to their ids. They cover the
 * list of products for a store, the intent to buy one, the registering of its payment, and the
 * transaction that the server sends. ProductKey and StoreItemGuid run through intent and
 * registration and tell which product and which item of the shop are meant.
 */
#include "commands/store/payment_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetProductList_Request> GET_PRODUCTS(CommandIds::GET_PRODUCTS);
// The one command here with a critical level of its own; the others keep the default.
const SfcCommand<RealMoneyPurchaseIntent_Request> INTENT(CommandIds::REAL_MONEY_PURCHASE_INTENT,
                                                         {.Critical = CriticalLevel::High});
const SfcCommand<RegisterPayment_Request> REGISTER(CommandIds::REGISTER_PAYMENT);
// A server message, not a command: no request type belongs to it, so it can't be awaited as the
// answer to one.
const SfcServerMessage<PostTransaction> GOODS(CommandIds::POST_TRANSACTION);

}  // namespace

// Both keys are the same: the game's own and the one that the device's store has.
void MoneyProduct::Describe(Fields& fields) {
  fields("k", ProductKey);
  fields("sk", ProductKey);
  fields("pr", PriceInCent);
  fields("si", SubscriptionId, Optional{});
  fields("nc", IsNonConsumable, Optional{});
}

void GetProductList_Response::Describe(Fields& fields) {
  // Travels beside the list as a number of its own and isn't derived from the size of Products
  // here.
  fields("np", ProductCount);
  fields("p", Products);
  Command_Response_OptionalResults::Describe(fields);
}

void GetProductList_Request::Describe(Fields& fields) {
  fields("st", Store);
  SfcRequestFor::Describe(fields);
}

void RealMoneyPurchaseIntent_Response::Describe(Fields& fields) {
  fields("pk", ProductKey, Optional{});
  fields("sig", StoreItemGuid, Optional{});
  Command_Response_Results::Describe(fields);
}

// Both fields are required here, whereas the answer may leave out either.
void RealMoneyPurchaseIntent_Request::Describe(Fields& fields) {
  fields("pk", ProductKey);
  fields("sig", StoreItemGuid);
  OperationRequest::Describe(fields);
}

void RegisterPayment_Response::Describe(Fields& fields) {
  fields("sig", StoreItemGuid, Optional{});
  fields("lr", LostReport, Optional{});
  fields("worth", IsWorth, Optional{});
  fields("wel", IsWelcomed, Optional{});
  Command_Response_Results::Describe(fields);
}

// TransactionId and ProductKey are required, but StoreItemGuid is Optional, so a payment can be
// registered without naming the item.
void RegisterPayment_Request::Describe(Fields& fields) {
  fields("ti", TransactionId);
  fields("pk", ProductKey);
  fields("sig", StoreItemGuid, Optional{});
  fields("late", IsLate, Optional{});
  fields("rep", IsReported, Optional{});
  SfcRequestFor::Describe(fields);
}

void PostTransaction::Describe(Fields& fields) {
  fields("sir", Purchase, Optional{});
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
