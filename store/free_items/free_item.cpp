#include "store/free_items/free_item.h"

#include "platform/ads/advertisements.h"

namespace Zal {

bool CanWatchFor(const StoreItemObject& item) {
  return item.AdStoreObject && Advertisements::CanWatch(item.AdStoreObject->AdPlacementName);
}

Engine::Task<bool> TakeForAdvertisement(Ptr<StoreItemObject> item, std::string subContext) {
  const std::string placement = item->AdStoreObject ? item->AdStoreObject->AdPlacementName : "";
  const bool hasWatched = co_await Advertisements::Watch(placement);
  if (!hasWatched) co_return false;
  PurchaseOrigin origin;
  origin.Context = TrackingContextType::AdCompleted;
  origin.SubContext = subContext;
  origin.HasWatchedAd = true;
  const ErrorStore error = co_await Buy(item, origin);
  co_return error == ErrorStore::None;
}

}  // namespace Zal
