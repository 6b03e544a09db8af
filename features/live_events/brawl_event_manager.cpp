#include "features/live_events/brawl_event_manager.h"

#include <algorithm>

#include "data/framework/assets_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/settings/brawl_config_data.h"
#include "events/battle_tab_events.h"
#include "features/unlocks/unlock_manager.h"

namespace Zal {

namespace {

std::vector<Ptr<BrawlEvent>> ValidBrawlsOf(const GlimraEventManager::Events& events) {
  std::vector<Ptr<BrawlEvent>> brawls;
  for (const auto& event : events) {
    if (const auto brawl = event.As<BrawlEvent>(); brawl && brawl->IsValid()) brawls.push_back(brawl);
  }
  return brawls;
}

std::vector<DailyCoinReward> CoinSteps() {
  const auto config = GetConfiguration<BrawlConfigData>();
  return config ? config->BrawlDailyCoinRewards : std::vector<DailyCoinReward>();
}

}  // namespace

void BrawlEventManager::LoadBrawlFromGlimraEvents(const GlimraEventManager::Events& active,
                                                  const GlimraEventManager::Events& future) {
  _active = ValidBrawlsOf(active);
  _future = ValidBrawlsOf(future);
}

void BrawlEventManager::OnEnabled() {
  GlimraEventManager& events = GlimraEventManager::Instance();
  _listeners.Add(events.GlimraEventStartedEvent, this, &BrawlEventManager::OnStarted);
  _listeners.Add(events.GlimraEventEndedEvent, this, &BrawlEventManager::OnEnded);
}

void BrawlEventManager::OnStarted(const Ptr<Orvex::GlimraEvent>& event) {
  const auto brawl = event.As<BrawlEvent>();
  if (!brawl || !brawl->IsValid() || std::ranges::count(_active, brawl) > 0) return;
  _active.push_back(brawl);
  std::erase(_future, brawl);
  EventDelegate::FireBrawlEventChanged(brawl);
}

void BrawlEventManager::OnEnded(const Ptr<Orvex::GlimraEvent>& event) {
  const auto brawl = event.As<BrawlEvent>();
  if (brawl && std::erase(_active, brawl) > 0) EventDelegate::FireBrawlEventChanged(brawl);
}

bool BrawlEventManager::IsBrawlUnlocked() const {
  UnlockManager& unlocks = UnlockManager::Instance();
  return unlocks.IsUnlocked(Unlockable::Brawl) || unlocks.CanUnlock(Unlockable::Brawl);
}

Ptr<BrawlEvent> BrawlEventManager::GetBrawlEvent(const std::string& trackingId) const {
  const auto brawl = std::ranges::find(_active, trackingId, &BrawlEvent::TrackingId);
  return brawl == _active.end() ? nullptr : *brawl;
}

Ptr<BrawlEvent> BrawlEventManager::GetEarliestRunningBrawlEvent() const {
  const auto brawl = std::ranges::find_if(_active, [](const auto& each) { return each->IsRunning(); });
  return brawl == _active.end() ? nullptr : *brawl;
}

Ptr<BrawlEvent> BrawlEventManager::GetEarliestUpcomingBrawlEvent() const {
  Ptr<BrawlEvent> earliest;
  for (const auto& brawl : _future) {
    const Orvex::TimeSpan wait = brawl->Actual.BeginIn();
    if (wait.Ticks > 0 && (!earliest || wait < earliest->Actual.BeginIn())) earliest = brawl;
  }
  return earliest;
}

std::string BrawlEventManager::GetPositionLocForIndex(int32_t index) {
  static constexpr const char* KEYS[] = {
      "IDS_4V4_TEAMSELECT_TOASTER_FRONT_LEFT", "IDS_4V4_TEAMSELECT_TOASTER_FRONT_RIGHT",
      "IDS_4V4_TEAMSELECT_TOASTER_REAR_LEFT", "IDS_4V4_TEAMSELECT_TOASTER_REAR_RIGHT"};
  return index < BRAWL_TEAM_SIZE ? KEYS[std::max(index, 0)] : "";
}

std::string BrawlEventManager::GetPerkPositionLocForUnit(int64_t unitSeatId) {
  return unitSeatId > 1 ? "IDS_BACK_ROW" : "IDS_FRONT_ROW";
}

std::string BrawlEventManager::GetPerkPositionLocDetailedForUnit(int64_t unitSeatId) {
  return unitSeatId > 1 ? "IDS_4V4_ROWPERK_REAR_TITLE" : "IDS_4V4_ROWPERK_FRONT_TITLE";
}

// Each step pays for the victories beyond the step before.
int64_t BrawlUtils::GetDailyBrawlCoinsWon(int64_t brawlDailyVictoryCount) {
  int64_t paid = 0, coins = 0;
  for (const DailyCoinReward& step : CoinSteps()) {
    const int64_t victories = std::min<int64_t>(brawlDailyVictoryCount, step.DailyVictoryMax) - paid;
    if (victories <= 0) continue;
    coins += step.Coins * victories;
    paid += victories;
  }
  return coins;
}

int64_t BrawlUtils::GetDailyBrawlCoinsLimit() { return GetDailyBrawlCoinsWon(INT64_MAX); }

}  // namespace Zal
