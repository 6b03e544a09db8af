#include "commands/rewards/webstore_purchases.h"

#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetWebstorePurchases_Request> GET_PURCHASES(CommandIds::GET_WEBSTORE_PURCHASES);
const SfcCommand<CollectWebstorePurchases_Request> COLLECT_PURCHASES(CommandIds::COLLECT_WEBSTORE_PURCHASES);

}  // namespace

void GetWebstorePurchases_Response::Describe(Fields& fields) {
  fields("res", Purchases, Optional{});
  fields("il", Incubators, Optional{});
  fields("nk", NameKey, Optional{});
  fields("worth", IsWorth, Optional{});
  Command_Response_Results::Describe(fields);
}

void CollectWebstorePurchases_Request::Describe(Fields& fields) {
  fields("mrwl", RewardIds, Optional{});
  SfcRequestFor::Describe(fields);
}

void TellThatPurchasesAreSeen(const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  CollectWebstorePurchases_Request seen;
  seen.RewardIds = ids;
  Ask(seen).Forget();
}

}  // namespace Zal
