#include "store/purchases/store_state.h"

#include "events/store_events.h"
#include "store/purchases/in_app_purchase_controller.h"

namespace Zal {

void StoreState::Begin() {
  EventDelegate::FireWarmUpStore();
  const auto delivered =
      InAppPurchaseController::Instance().DeliverPaid(InAppPurchaseController::Delivery::Together);
  delivered.WhenDone([step = weak_from_this()] {
    if (const auto waiting = step.lock()) static_cast<StoreState&>(*waiting).Done();
  });
}

}  // namespace Zal
