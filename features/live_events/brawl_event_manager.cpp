#include "features/live_events/brawl_event_manager.h"

#include <algorithm>

#include "data/records/battles/arena_static_data.h"
#include "data/records/settings/brawl_config_data.h"
#include "features/unlocks/unlock_manager.h"

namespace Zal {

namespace {

std::vector<Ptr<BrawlEvent>> RunningBrawls() {
  auto brawls = LiveEvents<BrawlEvent>::Running();
  std::erase_if(brawls, [](const auto& brawl) { return !brawl->IsValid(); });
  return brawls;
}

}  // namespace

bool BrawlEventManager::IsBrawlUnlocked() {
  UnlockManager& unlocks = UnlockManager::Instance();
  return unlocks.IsUnlocked(Unlockable::Brawl) || unlocks.CanUnlock(Unlockable::Brawl);
}

Ptr<BrawlEvent> BrawlEventManager::GetBrawlEvent(const std::string& trackingId) {
  const auto brawls = RunningBrawls();
  const auto brawl = std::ranges::find(brawls, trackingId, &BrawlEvent::TrackingId);
  return brawl == brawls.end() ? nullptr : *brawl;
}

Ptr<BrawlEvent> BrawlEventManager::GetEarliestRunningBrawlEvent() {
  const auto brawls = RunningBrawls();
  return brawls.empty() ? nullptr : brawls.front();
}

std::string BrawlEventManager::GetPositionLocForIndex(int32_t index) {
  static constexpr const char* KEYS[] = {
      "IDS_4V4_TEAMSELECT_TOASTER_FRONT_LEFT", "IDS_4V4_TEAMSELECT_TOASTER_FRONT_RIGHT",
      "IDS_4V4_TEAMSELECT_TOASTER_REAR_LEFT", "IDS_4V4_TEAMSELECT_TOASTER_REAR_RIGHT"};
  return index < BRAWL_TEAM_SIZE ? KEYS[std::max(index, 0)] : "";
}

}  // namespace Zal
