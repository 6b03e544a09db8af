#include "backend/player/advertisements.h"

#include "backend/framework/live_events.h"
#include "backend/player/daily_limits.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/ads_config_override_event.h"
#include "data/records/store/ads_configuration.h"

namespace Backend {

using namespace Zal;

namespace {

int32_t LimitOf(World& world, const AdPlacementData& placement) {
  for (const auto& event : EventsNow<AdsConfigOverrideEvent>(world))
    if (const auto limit = event->GetLimitOverridedValue(placement.Id)) return *limit;
  return placement.DailyLimit;
}

}  // namespace

int64_t CountAdvertisement(Account& player, const std::string& placement, const std::string& purpose,
                           const char* refusal) {
  const auto all = GetConfiguration<AdsConfiguration>();
  const auto rules = all ? all->Find(placement, AdPlacementData::ANDROID_PLATFORM) : nullptr;
  if (!rules || !rules->Enabled) throw Refused(CommandResults::INVALID);
  DailyLimitsSave& today = DailyLimits::Of(player, player.World.Clock.Time());
  if (today.AdsWatchedAt(placement) >= LimitOf(player.World, *rules)) throw Refused(refusal);
  return ++today.AdsWatchedFor(placement, purpose);
}

}  // namespace Backend
