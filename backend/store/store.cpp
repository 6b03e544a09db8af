#include "backend/store/store.h"

#include "base/values/units_of_time.h"
#include "engine/core/contains.h"

namespace Backend {

void StorePurchases::Describe(Engine::Fields& fields) {
  StoreSave::Describe(fields);
  fields("operations", Operations, Engine::Optional{});
}

StorePurchases& StorePurchases::Of(Account& player) {
  StorePurchases& store = player.Get<StorePurchases>();
  const int64_t now = player.World.Clock.Time();
  // Nobody has to wait for so long: the clock was wrong.
  std::erase_if(store.StoreItemsPurchaseLimit, [now](const auto& each) {
    return each.second.ResetTimeUTC <= now || each.second.ResetTimeUTC > now + Orvex::MS_PER_DAY;
  });
  std::erase_if(store.TimedStoreItems,
                [now](const auto& each) { return each.second > now + Orvex::MS_PER_WEEK; });
  return store;
}

bool StorePurchases::TakeOperation(int64_t operation) {
  constexpr size_t REMEMBERED = 100;  // more than can be under way at once
  if (operation == 0) return true;
  if (Engine::Contains(Operations, operation)) return false;
  if (Operations.size() == REMEMBERED) Operations.erase(Operations.begin());
  Operations.push_back(operation);
  return true;
}

}  // namespace Backend
