// Whether the player has a membership. What members get more of asks RunningGame::HasActiveSubscription, and
// hears of changes by EventDelegate::SubscriptionStatusChanged. Main thread only.
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"
#include "data/framework/running_game.h"
#include "store/catalogue/store_item.h"

namespace Zal {

class SubscriptionManager : public ComponentSingleton<SubscriptionManager> {
 public:
  using Answer = std::function<void(bool)>;

  static bool IsSubscribed();
  static bool HasNeverSubscribed();
  // In milliseconds since 1970; 0 while the server hasn't said it.
  int64_t End() const { return _end; }
  // What the store sells for it, or none.
  static Ptr<StoreItem> FindProduct();
  // He has bought it, and it hasn't come yet: somebody else may have to pay first.
  static bool IsPaymentUnderWay();

  // Has the platform's store bring whatever the player has paid for. Answers whether all of it has come.
  std::function<void(Answer)> RestoreTransactions;

  void RestoreSubscription(Answer callback);
  // Asks the server. Ends with the event SubscriptionStatusCheckDone.
  void StartSubscriptionCheck();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  Engine::Routine Check();

  static constexpr double SECONDS_BETWEEN_CHECKS = 600;
  bool _isChecking = false, _wasSubscribed = false;
  double _latestCheck = -SECONDS_BETWEEN_CHECKS;
  int64_t _end = 0;
};

}  // namespace Zal
