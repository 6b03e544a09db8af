// What the store gives away for an advertisement, or better with one.
//
//   const bool isHis = co_await TakeForAdvertisement(item);  // he watches, and gets it
#pragma once
#include "store/purchases/purchase.h"

namespace Zal {

bool CanWatchFor(const StoreItemObject& item);
Engine::Task<bool> TakeForAdvertisement(Ptr<StoreItemObject> item,
                                        std::string subContext = TrackingSubContextType::MissingData);

}  // namespace Zal
