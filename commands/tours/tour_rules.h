// What a tour allows besides its battles. Client and server go by the same.
#pragma once
#include "data/records/events/tour_events.h"

namespace Zal {

struct TourRules {
  static constexpr int32_t CREATURES_FOR_REPLAY = 4;  // of those that it allows

  // Who pays now can still make use of it, before the tour or its season ends.
  static bool IsLongEnough(const TourBattleEvent& tour, const TourEvent* season);
  // In milliseconds, until it is too late to pay. Below 0 afterwards.
  static int64_t TimeToPay(const TourBattleEvent& tour, const TourEvent* season);
  // The tour's own, or the usual one; none when neither is valid.
  static Ptr<IResourceCost> ReplayCostOf(const TourBattleEvent& tour);
};

}  // namespace Zal
