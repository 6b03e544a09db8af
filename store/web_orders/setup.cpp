#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/rewards/webstore_purchases.h"
#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "store/web_orders/web_orders.h"

namespace Zal {

const Setup WEB_ORDERS([](Engine::World& world) {
  DefineCommand<GetWebstorePurchases_Request>(world, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<GetWebstorePurchases_Request>(world, [](const Ptr<GetWebstorePurchases_Response>& answer) {
    EventDelegate::FireWebstorePurchasesReceived(answer->Purchases);
  });
  DefineCommand<CollectWebstorePurchases_Request>(world);
  DefineManager<WebstorePurchasesController>(world);
  DefineMainMenuStep<WebstorePurchasesState>(world);
});

}  // namespace Zal
