// Purchases for real money: what there is, what it costs, and the way of a payment to its goods. There once, and in every
// scene. Main thread.
#pragma once
#include "commands/store/payment_messages.h"
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "engine/tasks/task.h"
#include "store/purchases/platform_store.h"
#include "store/purchases/purchase.h"

namespace Zal {

class InAppPurchaseController : public ComponentSingleton<InAppPurchaseController> {
 public:
  // Fetches the products. Without an answer, nothing can be bought until it is called again.
  Engine::Task<> Initialize();
  bool CanMakePurchases() const { return !_products.empty(); }
  // None when it isn't sold.
  const MoneyProduct* FindProduct(const std::string& productKey) const;
  // As players of this language read it; empty when the product isn't sold.
  std::string PriceText(const std::string& productKey) const;

  // Says that nothing can be bought for real money now. The player may have it tried again.
  void OfferToConnect();
  // The player is told how it went. What is paid comes, at once or later.
  Engine::Task<ErrorStore> Purchase(Ptr<StoreItemObject> item, PurchaseOrigin origin);
  // Whatever was paid, and has brought nothing yet. The goods of late ones are shown by the main menu, with all that the player
  // hasn't seen.
  enum class Delivery { Now, Late };
  Engine::Task<> DeliverPaid(Delivery delivery);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  // As the player wants it, who sees whether it helped.
  Engine::Task<> Connect();
  static Engine::Task<ErrorStore> Pay(Ptr<StoreItemObject> item, PurchaseOrigin origin);
  static Engine::Task<bool> Register(Transaction transaction, Delivery delivery);
  void CountPayment(const std::string& productKey) const;

  std::vector<MoneyProduct> _products;
  bool _isPaying = false, _isDelivering = false;
  double _nextLook = 0;
  Engine::Listeners _listeners;
};

}  // namespace Zal
