// Purchases for real money: assets/store_products.json says what there is, and for how much. The player says what he is about
// to buy, pays on his device, and registers the payment, which brings the goods once.
#include <ranges>

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/commands/store/sale.h"
#include "backend/live_events.h"
#include "backend/player/beginning.h"
#include "base/json/json_mapper.h"
#include "commands/framework/command_ids.h"
#include "commands/store/payment_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/store_live_events.h"

namespace Backend {

using namespace Zal;

namespace {

struct Product {
  void Describe(Engine::Fields& fields) {
    fields("product", Key);
    fields("cents", Cents);
    fields("subscription", Subscription);
    fields("isOnce", IsOnce);
  }
  std::string Key;
  int64_t Cents = 0, Subscription = 0;
  bool IsOnce = false;
};

struct PurchaseIntent {
  void Describe(Engine::Fields& fields) {
    fields("product", ProductKey);
    fields("item", StoreItemGuid);
  }
  bool operator==(const PurchaseIntent&) const = default;
  std::string ProductKey, StoreItemGuid;
};
// What the player was about to buy, each once, the latest at the end: several items may cost the same product.
struct PurchaseIntents {
  static constexpr const char* KIND = "purchase intents";
  void Describe(Engine::Fields& fields) { fields("noted", Noted); }
  std::vector<PurchaseIntent> Noted;
};
// By its id: whatever has one was paid for.
struct PaidTransaction {
  static constexpr const char* KIND = "transaction";
  void Describe(Engine::Fields& fields) {
    fields("account", Account);
    fields("item", Item);
  }
  int64_t Account = 0;
  std::string Item;
};

std::vector<Product> ProductsOf(World& world) {
  return Orvex::JsonMapper::To<std::vector<Product>>(
      Orvex::JsonValue::Parse(world.Data.Package().Read("store_products.json")));
}

void TellProducts(Session& session, const GetProductList_Request& request, GetProductList_Response& answer) {
  if (request.Store != GetProductList_Request::STORE) throw Refused(CommandResults::INVALID);
  for (const Product& product : ProductsOf(*session.World))
    answer.Products.push_back({product.Key, product.Cents, product.Subscription, product.IsOnce});
  answer.ProductCount = std::ssize(answer.Products);
}

bool Costs(const Ptr<StoreItemObject>& item, const std::string& productKey) {
  const auto cost = item && item->ItemCost ? item->ItemCost->RealMoneyCost : nullptr;
  return cost && cost->ProductKey == productKey;
}

void NoteIntent(Session& session, const RealMoneyPurchaseIntent_Request& request,
                RealMoneyPurchaseIntent_Response& answer) {
  Account& player = *session.Player;
  const auto item = FindItemOnSale(player, request.StoreItemGuid);
  if (!Costs(item, request.ProductKey)) throw Refused(CommandResults::INVALID);
  RequireOnSale(player, *item, PaidWith::RealMoney);
  const PurchaseIntent intent{request.ProductKey, request.StoreItemGuid};
  auto& noted = player.Get<PurchaseIntents>().Noted;
  std::erase(noted, intent);
  noted.push_back(intent);
  answer.ProductKey = request.ProductKey, answer.StoreItemGuid = request.StoreItemGuid;
}

// The item that he names, if he was about to buy it; or else the latest for this product.
std::string FindIntent(Account& player, const RegisterPayment_Request& payment) {
  const auto& noted = player.Get<PurchaseIntents>().Noted;
  if (std::ranges::count(noted, PurchaseIntent{payment.ProductKey, payment.StoreItemGuid}))
    return payment.StoreItemGuid;
  const auto latestFirst = std::views::reverse(noted);
  const auto latest = std::ranges::find(latestFirst, payment.ProductKey, &PurchaseIntent::ProductKey);
  return latest == latestFirst.end() ? "" : latest->StoreItemGuid;
}

// Also an offer that has ended since: it is paid.
Ptr<StoreItemObject> FindPaidItem(Account& player, const RegisterPayment_Request& payment) {
  constexpr int64_t MONTH = 31 * 86'400'000LL;
  const int64_t now = player.World.Clock.Time();
  const std::string guid = FindIntent(player, payment);
  for (const auto& event : EventsDuring<SpecialOfferEventV2>(player.World, now - MONTH, now + 1)) {
    if (event->TrackingId != guid || !event->SpecialOffer) continue;
    event->SpecialOffer->SetItemIds(guid);
    return event->SpecialOffer->ItemToSell;
  }
  Ptr<StoreItemObject> elsewhere;
  player.Did(ItemSought{guid, elsewhere});
  if (elsewhere) return elsewhere;
  if (const auto item = StoreItemObject::Find(guid)) return item;
  for (const auto& [each, _] : GetTable<StoreItemData>())
    if (const auto item = StoreItemObject::Find(each); Costs(item, payment.ProductKey)) return item;
  throw Refused(CommandResults::THIRD_PARTY_ERROR);
}

void Register(Session& session, const RegisterPayment_Request& request, RegisterPayment_Response& answer) {
  Account& player = *session.Player;
  const auto products = ProductsOf(*session.World);
  const auto product = std::ranges::find(products, request.ProductKey, &Product::Key);
  if (request.TransactionId.empty() || product == products.end())
    throw Refused(CommandResults::THIRD_PARTY_ERROR);
  if (session.World->States.Find<PaidTransaction>(request.TransactionId))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  const auto item = FindPaidItem(player, request);
  answer.StoreItemGuid = item->ItemGUID;
  session.World->States.Get<PaidTransaction>(request.TransactionId) = {player.Id, item->ItemGUID};
  PostTransaction goods;
  goods.Result = CommandResults::OK;
  goods.Purchase.emplace().TransactionId = request.TransactionId;
  Sell(player, *item, PaidWith::RealMoney, *goods.Purchase);
  if (!request.IsLate) player.Push(CommandIds::POST_TRANSACTION, goods);
}

}  // namespace

int64_t PriceInCents(World& world, const StoreItemObject& item) {
  const auto cost = item.ItemCost ? item.ItemCost->RealMoneyCost : nullptr;
  if (!cost) return 0;
  const auto products = ProductsOf(world);
  const auto product = std::ranges::find(products, cost->ProductKey, &Product::Key);
  return product == products.end() ? 0 : product->Cents;
}

const Area PAYMENTS([](CommandTable& commands) {
  commands.Add<GetProductList_Request>(&TellProducts);
  commands.Add<RealMoneyPurchaseIntent_Request>(&NoteIntent);
  commands.Add<RegisterPayment_Request>(&Register);
});
const Area PAYMENT_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<PurchaseIntents>(); });
});

}  // namespace Backend
