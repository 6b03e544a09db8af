// Purchases for real money: assets/store_products.json says what there is, and for how much. A payment's life, as the server
// sees it; commands/store/payment_messages.h has what is said:
//
//   NoteIntent   the player is about to buy: whatever speaks against it is said now, before he pays
//   Register     he has paid, perhaps long ago. Each payment brings its goods once, and nothing speaks against it any more:
//                a pass that is over, or his already, is paid out in gems. Goods that he doesn't see now are kept until he does
#include <ranges>

#include "backend/commands/store/sale.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/live_events.h"
#include "backend/framework/outbox.h"
#include "backend/store/money_products.h"
#include "backend/tracking/resource_report.h"
#include "backend/tracking/tracking.h"
#include "commands/store/payment_messages.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/events/store_live_events.h"

namespace Backend {

using namespace Zal;

namespace {

struct PurchaseIntent {
  void Describe(Engine::Fields& fields) {
    fields("product", ProductKey);
    fields("item", StoreItemGuid);
    fields("at", At, Engine::Optional{});
  }
  bool IsFor(const std::string& productKey, const std::string& guid) const {
    return ProductKey == productKey && StoreItemGuid == guid;
  }
  std::string ProductKey, StoreItemGuid;
  int64_t At = 0;  // in milliseconds since 1970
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
    fields("worth", IsWorth, Engine::Optional{});
    fields("welcomed", IsWelcomed, Engine::Optional{});
    fields("report", Report, Engine::Optional{});
  }
  int64_t Account = 0;
  std::string Item;
  bool IsWorth = false;     // it brought gems in its place
  bool IsWelcomed = false;  // it was his first membership
  GameServerMap Report;     // what the answer told analytics: it may have been lost
};

void TellProducts(Session& session, const GetProductList_Request& request, GetProductList_Response& answer) {
  if (request.Store != GetProductList_Request::STORE) throw Refused(CommandResults::INVALID);
  for (const PricedProduct& product : PricedProducts(*session.World))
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
  auto& noted = player.Get<PurchaseIntents>().Noted;
  std::erase_if(noted, [&request](const PurchaseIntent& each) {
    return each.IsFor(request.ProductKey, request.StoreItemGuid);
  });
  noted.push_back({request.ProductKey, request.StoreItemGuid, player.World.Clock.Time()});
  answer.ProductKey = request.ProductKey;
  answer.StoreItemGuid = request.StoreItemGuid;
}

// For the item that he names, if he was about to buy it; or else the latest for this product.
PurchaseIntent FindIntent(Account& player, const RegisterPayment_Request& payment) {
  const auto latestFirst = std::views::reverse(player.Get<PurchaseIntents>().Noted);
  auto found = std::ranges::find_if(latestFirst, [&payment](const PurchaseIntent& each) {
    return each.IsFor(payment.ProductKey, payment.StoreItemGuid);
  });
  if (found == latestFirst.end())
    found = std::ranges::find(latestFirst, payment.ProductKey, &PurchaseIntent::ProductKey);
  return found == latestFirst.end() ? PurchaseIntent() : *found;
}

// As it was when he was about to buy it.
Ptr<StoreItemObject> FindOffer(World& world, const PurchaseIntent& intent) {
  const int64_t when = intent.At > 0 ? intent.At : world.Clock.Time();
  for (const auto& event : EventsDuring<SpecialOfferEventV2>(world, when, when + 1)) {
    if (event->TrackingId != intent.StoreItemGuid || !event->SpecialOffer) continue;
    event->SpecialOffer->SetItemIds(intent.StoreItemGuid);
    return event->SpecialOffer->ItemToSell;
  }
  return nullptr;
}

Ptr<StoreItemObject> GemsFor(World& world, const PricedProduct& product, const std::string& guid) {
  const auto item = New<StoreItemObject>();
  item->ItemGUID = guid;
  item->ItemCost = New<CostObject>();
  item->ItemCost->RealMoneyCost = New<RealMoneyCostObject>();
  item->ItemCost->RealMoneyCost->ProductKey = product.Key;
  item->ItemProduct = New<ProductObject>();
  item->ItemProduct->ResourceProduct = New<ResourceProductObject>();
  item->ItemProduct->ResourceProduct->Amount = static_cast<int32_t>(GemsWorth(world, product.Cents));
  item->ItemProduct->ResourceProduct->ResourceTypeData.Guid =
      DataManager::Instance().GetResourceGuidFromResourceId(int32_t(SorvelResourceType::Hardcash));
  return item;
}

// None for what nobody sells any more.
Ptr<StoreItemObject> FindPaidItem(Account& player, const RegisterPayment_Request& payment,
                                  const PurchaseIntent& intent) {
  if (const auto offer = FindOffer(player.World, intent)) return offer;
  Ptr<StoreItemObject> elsewhere;
  player.Did(ItemSought{intent.StoreItemGuid, elsewhere});
  if (elsewhere) return elsewhere;
  if (const auto item = StoreItemObject::Find(intent.StoreItemGuid)) return item;
  for (const auto& [each, _] : GetTable<StoreItemData>())
    if (const auto item = StoreItemObject::Find(each); Costs(item, payment.ProductKey)) return item;
  return nullptr;
}

void AnswerAgain(const Account& player, const PaidTransaction& known, const RegisterPayment_Request& request,
                 RegisterPayment_Response& answer) {
  answer.Result = CommandResults::OPERATION_ALREADY_PROCESSED;
  if (known.Account != player.Id) return;
  answer.IsWorth = known.IsWorth;
  answer.IsWelcomed = known.IsWelcomed;
  if (request.IsReported || known.Report.empty()) return;
  answer.LostReport = New<ToTrackData>();
  OrvexNet::SfcSerializer::InitializeObject(*answer.LostReport, known.Report);
}

void Register(Session& session, const RegisterPayment_Request& request, RegisterPayment_Response& answer) {
  Account& player = *session.Player;
  const auto products = PricedProducts(*session.World);
  const auto product = std::ranges::find(products, request.ProductKey, &PricedProduct::Key);
  if (request.TransactionId.empty() || product == products.end())
    throw Refused(CommandResults::THIRD_PARTY_ERROR);
  if (const auto* const known = session.World->States.Find<PaidTransaction>(request.TransactionId))
    return AnswerAgain(player, *known, request, answer);
  const PurchaseIntent intent = FindIntent(player, request);
  auto item = FindPaidItem(player, request, intent);
  const bool isOver = !intent.StoreItemGuid.empty() && (!item || item->ItemGUID != intent.StoreItemGuid);
  // It is paid: there is always something for it.
  if (!item) item = GemsFor(player.World, *product, intent.StoreItemGuid);
  answer.StoreItemGuid = item->ItemGUID;
  PostTransaction goods;
  goods.Result = CommandResults::OK;
  goods.Purchase.emplace().TransactionId = request.TransactionId;
  const ResourceReport report(player);
  Sell(player, *item, PaidWith::RealMoney, *goods.Purchase);
  answer.IsWorth = isOver || goods.Purchase->IsWorth;
  answer.IsWelcomed = goods.Purchase->IsWelcomed;
  const ChangeReason reason = ReasonOfPayment(request.ProductKey);
  report.Tell(reason, answer.Log);
  if (answer.Log) SayCause(*answer.Log, reason);
  session.World->States.Get<PaidTransaction>(request.TransactionId) = {
      player.Id, item->ItemGUID, answer.IsWorth, answer.IsWelcomed,
      answer.Log ? *OrvexNet::SfcSerializer::ToMap(*answer.Log) : GameServerMap()};
  // Who misses them finds them among what he has yet to see.
  if (!request.IsLate) Mention(player, goods);
}

}  // namespace

const Area PAYMENTS([](CommandTable& commands) {
  commands.Add<GetProductList_Request>(&TellProducts);
  commands.Add<RealMoneyPurchaseIntent_Request>(&NoteIntent);
  commands.Add<RegisterPayment_Request>(&Register);
});
const Area PAYMENT_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<PurchaseIntents>(); });
});

}  // namespace Backend
