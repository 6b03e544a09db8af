// What can be had for real money, and for how much: assets/store_products.json says it.
#pragma once
#include <string>
#include <vector>

#include "backend/framework/account.h"
#include "data/records/store/store_item_object.h"

namespace Backend {

struct ItemSold;

struct PricedProduct {
  void Describe(Engine::Fields& fields);
  std::string Key;
  int64_t Cents = 0, Subscription = 0;
  bool IsOnce = false;
};

std::vector<PricedProduct> PricedProducts(World& world);
// Of an item that costs real money; 0 for any other.
int64_t PriceInCents(World& world, const Zal::StoreItemObject& item);

// What somebody has paid for may be over, or his already. Then he gets its worth: gems, as many as the best pack of the store
// brings for that money.
int64_t GemsWorth(World& world, int64_t cents);
// The answer says so.
void GiveWorth(Account& player, const ItemSold& sold, int64_t cents);

}  // namespace Backend
