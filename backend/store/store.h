// What a player has had from the store, and how features take part in selling: docs/store.md.
#pragma once
#include "backend/framework/account.h"
#include "commands/store/store_messages.h"
#include "data/records/store/store_item_object.h"

namespace Backend {

class Payout;

struct StorePurchases : Zal::StoreSave {
  static constexpr const char* KIND = "store";
  void Describe(Engine::Fields& fields);
  // Without the counts whose time is over.
  static StorePurchases& Of(Account& player);
  // Whether a purchase's number is new.
  bool TakeOperation(int64_t operation);

  std::vector<int64_t> Operations;  // the latest ones
};

// How a purchase is paid. A free one counts as one for resources.
enum class PaidWith { Resources, Advertisement, RealMoney };

// --- Deeds (backend/framework/deeds.h)

// An item is looked for that no section of the store has, and that is no running special offer; or one that was paid for,
// wherever it was sold. Whoever sells it elsewhere, and at the moment to this player, sets it.
struct ItemSought {
  const std::string& Guid;
  Engine::Ptr<Zal::StoreItemObject>& Found;
};
// The player is about to buy an item, or to pay real money for it. Whoever knows a reason against it throws Refused.
struct ItemAsked {
  const Zal::StoreItemObject& Item;
  PaidWith Paid{};
};
// It is paid, and its product is in the payout. Whoever has more for the buyer adds it there, and to the answer.
struct ItemSold {
  const Zal::StoreItemObject& Item;
  PaidWith Paid{};
  Backend::Payout& Payout;
  Zal::StorePurchase& Answer;
};

}  // namespace Backend
