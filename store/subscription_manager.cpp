#include "store/subscription_manager.h"

#include "data/framework/running_game.h"
#include "events/store_events.h"

namespace Zal {

void SubscriptionManager::RestoreSubscription(Answer callback) {
  if (!RestoreTransactions) return callback(false);
  RestoreTransactions(std::move(callback));
}

void SubscriptionManager::StartSubscriptionCheck() {
  EventDelegate::FireSubscriptionStatusCheckDone(RunningGame::Current().HasActiveSubscription());
}

}  // namespace Zal
