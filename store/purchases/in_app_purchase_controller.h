// Purchases for real money: what there is, what it costs, and the way of a payment to its goods. There once, and in every
// scene. Main thread.
//
//   Purchase          the server notes what the player is about to buy, or says why he can't have it
//   PlatformStore     he pays, at once or later. The device remembers it until the goods are here
//   Register          the server gives the goods, once for each payment, and pushes them (PostTransaction), unless they are late
//   DeliverPaid       line and game may end anywhere on this way: what the device still remembers is registered again. What
//                     the server has given meanwhile is among what the player has yet to see, and is shown to him
#pragma once
#include <map>
#include <set>

#include "commands/store/payment_messages.h"
#include "core/singleton/component_singleton.h"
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
  // He has bought this, and it hasn't come yet: somebody else may have to pay first.
  bool IsUnderWay(const std::string& storeItemGuid) const;
  // Whatever was paid, and has brought nothing yet: each with a celebration of its own, or all together, as what he has missed.
  enum class Delivery { Celebrated, Together };
  Engine::Task<> DeliverPaid(Delivery delivery);
  // Once for each payment: when the server knows of it.
  void ReportPaid(const RegisterPayment_Request& payment);

 private:
  // What the server makes of a payment. Goods that he has yet to see were lost on their way, or belong together with others.
  enum class Registered { Unanswered, Refused, Here, Unseen };

  void OnEnabled() override;
  void OnFrame() override;

  // As the player wants it, who sees whether it helped.
  Engine::Task<> Connect();
  static Engine::Task<ErrorStore> Pay(Ptr<StoreItemObject> item, PurchaseOrigin origin);
  static Engine::Task<Registered> Register(Transaction transaction, Delivery delivery);
  static Engine::Task<> ShowUnseen(std::vector<Transaction> paid);
  // He may be doing something else by now: once he has seen what it brings, he reads what that was for.
  Engine::Routine NameArrived(Transaction paid);
  // What they were for, and which of them have brought gems instead.
  std::string ExplainGoods(const std::vector<Transaction>& paid) const;
  void CountPayment(const std::string& productKey) const;
  // The answer that told of it has never come.
  void ReportLost(const Transaction& paid, const RegisterPayment_Request& payment,
                  const RegisterPayment_Response& answer);

  std::vector<MoneyProduct> _products;
  Ptr<StoreInitializationError> _initializationError;
  // What he was about to buy since the game began, and where, by the item's GUID. Payments may take longer.
  std::map<std::string, std::pair<Ptr<StoreItemObject>, PurchaseOrigin>> _wanted;
  bool _isPaying = false, _isDelivering = false;
  static constexpr double SECONDS_BETWEEN_LOOKS = 2;
  double _nextLook = 0;
  std::set<std::string> _latest;    // payments made since the server told what the player has
  std::set<std::string> _named;     // payments of which he has read what they were for
  std::set<std::string> _asGems;    // payments for what was over, or his already
  std::set<std::string> _welcomed;  // payments for a first membership, of which some waits in the mailbox
  std::set<std::string> _refused;   // payments that are tried again with the next one, or when he asks for it
  std::set<std::string> _unanswered;  // payments that come last: their answer may be one that can't be read
};

}  // namespace Zal
