#include "platform/ads/shortened_waits.h"

#include "commands/framework/ask_patiently.h"
#include "commands/store/advertisement_messages.h"
#include "core/util/localize.h"
#include "data/records/store/ads_configuration.h"
#include "platform/ads/advertisements.h"

namespace Zal {

bool ShortenedWaits::EndsWait(int64_t secondsLeft) { return secondsLeft <= AdPlacementData::SECONDS_SPARED; }

std::string ShortenedWaits::TextForWait(int64_t secondsLeft) {
  return EndsWait(secondsLeft) ? Localize("IDS_AD_WAIT_OVER")
                               : Localize("IDS_AD_WAIT_SHORTER", {AdPlacementData::SECONDS_SPARED / 60});
}

Engine::Task<bool> ShortenedWaits::ShortenWait(std::string placement, std::string purpose) {
  const bool hasWatched = co_await Advertisements::Watch(placement);
  if (!hasWatched) co_return false;
  UpdateAdLimit_Request request;
  request.AdPlacementName = placement;
  request.AdPlacementKey = purpose;
  request.AdRuntimePlatform = AdPlacementData::ANDROID_PLATFORM;
  const auto answer = co_await AskPatiently(request);
  co_return HasSucceeded(answer);
}

}  // namespace Zal
