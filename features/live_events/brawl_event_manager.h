// Which brawls run and which ones come, and how players call the places of a brawl's team. EventDelegate::
// BrawlEventChanged tells when one begins or ends. There once, and in every scene.
#pragma once
#include "data/records/events/brawl_event.h"
#include "features/live_events/glimra_event_manager.h"

namespace Zal {

class BrawlEventManager : public ComponentSingleton<BrawlEventManager> {
 public:
  static constexpr int32_t BRAWL_TEAM_SIZE = 4;
  static constexpr int32_t BRAWL_ROW_COUNT = 2;

  void LoadBrawlFromGlimraEvents(const GlimraEventManager::Events& active,
                                 const GlimraEventManager::Events& future);

  const std::vector<Ptr<BrawlEvent>>& GetActiveBrawlEvents() const { return _active; }
  // These three answer none when there is no such brawl.
  Ptr<BrawlEvent> GetBrawlEvent(const std::string& trackingId) const;
  Ptr<BrawlEvent> GetEarliestRunningBrawlEvent() const;
  Ptr<BrawlEvent> GetEarliestUpcomingBrawlEvent() const;
  // The player takes part, or could.
  bool IsBrawlUnlocked() const;

  // Localisation keys. Places count from 0: two in front, two behind.
  static std::string GetPositionLocForIndex(int32_t index);
  static std::string GetPerkPositionLocForUnit(int64_t unitSeatId);
  static std::string GetPerkPositionLocDetailedForUnit(int64_t unitSeatId);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void OnShutDown() override { _listeners.Clear(); }
  void OnStarted(const Ptr<Orvex::GlimraEvent>& event);
  void OnEnded(const Ptr<Orvex::GlimraEvent>& event);

  std::vector<Ptr<BrawlEvent>> _active, _future;
  Engine::Listeners _listeners;
};

// What a player earns with the brawls that he wins in a day.
struct BrawlUtils {
  static int64_t GetDailyBrawlCoinsWon(int64_t brawlDailyVictoryCount);
  static int64_t GetDailyBrawlCoinsLimit();
};

}  // namespace Zal
