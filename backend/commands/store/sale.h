// Sells an item of the store: price, limit, timer and offer come from the records and the running events, whatever the
// client says.
#pragma once
#include "backend/store/store.h"

namespace Backend {

// What is sold under this GUID to this player at the moment; refuses the command when nothing is.
Engine::Ptr<Zal::StoreItemObject> FindItemOnSale(Account& player, const std::string& guid);
// Refuses the command when the item can't be had now: it is sold out, its timer runs, or somebody objects.
void RequireOnSale(Account& player, const Zal::StoreItemObject& item, PaidWith paid);
// Takes the price, unless it was paid in real money, gives what the item brings, and tells the answer.
void Sell(Account& player, const Zal::StoreItemObject& item, PaidWith paid, Zal::StorePurchase& answer);

}  // namespace Backend
