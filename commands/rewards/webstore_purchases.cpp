/*
 * Describes the messages about purchases made in the web and reports them back as seen. The
 * purchases that the first answer brings supply the ids that TellThatPurchasesAreSeen sends in the
 * second request.
 */
#include "commands/rewards/webstore_purchases.h"

#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetWebstorePurchases_Request> GET_PURCHASES(CommandIds::GET_WEBSTORE_PURCHASES);
const SfcCommand<CollectWebstorePurchases_Request> COLLECT_PURCHASES(CommandIds::COLLECT_WEBSTORE_PURCHASES);

}  // namespace

void GetWebstorePurchases_Response::Describe(Fields& fields) {
  // Holds purchases here, while in a RewardAnswer the same key holds totals of resources.
  fields("res", Purchases, Optional{});
  fields("nk", NameKey, Optional{});
  fields("worth", IsWorth, Optional{});
  Command_Response_Results::Describe(fields);
}

void CollectWebstorePurchases_Request::Describe(Fields& fields) {
  fields("id", RewardIds, Optional{});
  fields("oid", OrdersInMailbox, Optional{});
  SfcRequestFor::Describe(fields);
}

void TellThatPurchasesAreSeen(const MissedRewards& purchases) {
  if (purchases.IsEmpty()) return;
  CollectWebstorePurchases_Request seen;
  seen.RewardIds = purchases.Ids();
  seen.OrdersInMailbox = purchases.OrdersInMailbox;
  // Nothing here waits for the answer.
  Ask(seen).Forget();
}

}  // namespace Zal
