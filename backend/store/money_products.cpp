#include "backend/store/money_products.h"

#include <algorithm>

#include "backend/rewards/payout.h"
#include "backend/store/store.h"
#include "base/json/json_mapper.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

void PricedProduct::Describe(Engine::Fields& fields) {
  fields("product", Key);
  fields("cents", Cents);
  fields("subscription", Subscription);
  fields("isOnce", IsOnce);
}

std::vector<PricedProduct> PricedProducts(World& world) {
  return Orvex::JsonMapper::To<std::vector<PricedProduct>>(
      Orvex::JsonValue::Parse(world.Data.Package().Read("store_products.json")));
}

int64_t PriceInCents(World& world, const StoreItemObject& item) {
  const auto cost = item.ItemCost ? item.ItemCost->RealMoneyCost : nullptr;
  if (!cost) return 0;
  const auto products = PricedProducts(world);
  const auto product = std::ranges::find(products, cost->ProductKey, &PricedProduct::Key);
  return product == products.end() ? 0 : product->Cents;
}

int64_t GemsWorth(World& world, int64_t cents) {
  int64_t gems = 0;
  for (const auto& [guid, _] : GetTable<StoreItemData>()) {
    const auto item = StoreItemObject::Find(guid);
    const auto pack = item && item->ItemProduct ? item->ItemProduct->ResourceProduct : nullptr;
    const auto resource = pack ? pack->ResourceTypeData.GetNoWarning() : nullptr;
    if (!resource || resource->TypeId != int32_t(SorvelResourceType::Hardcash)) continue;
    const int64_t price = PriceInCents(world, *item);
    if (price > 0) gems = std::max(gems, cents * pack->Amount / price);
  }
  return gems;
}

void GiveWorth(Account& player, const ItemSold& sold, int64_t cents) {
  const auto gems =
      DataManager::Instance().GetResource<CurrencyResourceData>(int32_t(SorvelResourceType::Hardcash));
  if (!gems || cents <= 0) return;
  sold.Payout.Give(*gems, GemsWorth(player.World, cents));
  sold.Answer.IsWorth = true;
}

}  // namespace Backend
