#include "store/free_items/free_item.h"

#include "platform/ads/advertisements.h"

namespace Zal {

bool CanWatchFor(const StoreItemObject& item) {
  return item.AdStoreObject && Advertisements::CanWatch(item.AdStoreObject->AdPlacementName);
}

Engine::Task<bool> TakeForAdvertisement(Ptr<StoreItemObject> item, std::string subContext) {
  const std::string placement = item->AdStoreObject ? item->AdStoreObject->AdPlacementName : "";
  const auto watching = Advertisements::Watch(placement);
  const bool hasWatched = co_await watching;
  if (!hasWatched) co_return false;
  PurchaseOrigin origin;
  origin.Context = TrackingContextType::AdCompleted;
  origin.SubContext = subContext;
  origin.HasWatchedAd = true;
  const auto buying = Buy(item, origin);
  const ErrorStore error = co_await buying;
  co_return error == ErrorStore::None;
}

}  // namespace Zal
