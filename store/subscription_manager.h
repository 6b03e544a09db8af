// The player's subscription with the platform's store. Main thread only.
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"

namespace Zal {

class SubscriptionManager : public ComponentSingleton<SubscriptionManager> {
 public:
  using Answer = std::function<void(bool)>;

  // Has the platform's store send the player's purchases once more. None where there is no such store.
  std::function<void(Answer)> RestoreTransactions;

  // Answers at once, with false, without a store.
  void RestoreSubscription(Answer callback);
  // Ends with the event SubscriptionStatusCheckDone.
  void StartSubscriptionCheck();
};

}  // namespace Zal
