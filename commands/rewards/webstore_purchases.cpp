#include "commands/rewards/webstore_purchases.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetWebstorePurchases_Request> GET_PURCHASES(CommandIds::GET_WEBSTORE_PURCHASES);

}  // namespace

void GetWebstorePurchases_Response::Describe(Fields& fields) {
  fields("res", Purchases, Optional{});
  fields("il", Incubators, Optional{});
  fields("nk", NameKey, Optional{});
  fields("worth", IsWorth, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
