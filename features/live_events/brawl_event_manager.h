// Which brawl runs, and how players call the places of a brawl's team.
#pragma once
#include "data/records/events/brawl_event.h"
#include "features/live_events/live_events.h"

namespace Zal {

struct BrawlEventManager {
  static constexpr int32_t BRAWL_TEAM_SIZE = 4;
  static constexpr int32_t BRAWL_ROW_COUNT = 2;

  // None when it doesn't run.
  static Ptr<BrawlEvent> GetBrawlEvent(const std::string& trackingId);
  // The first one in the server's order, or none.
  static Ptr<BrawlEvent> GetEarliestRunningBrawlEvent();
  // The player has brawls, or his level allows them.
  static bool IsBrawlUnlocked();

  // Localisation keys. Places count from 0: two in front, two behind.
  static std::string GetPositionLocForIndex(int32_t index);
};

}  // namespace Zal
