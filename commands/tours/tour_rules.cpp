/*
 * Works out until when a payment for a tour is still worthwhile, and what a replay costs. Both
 * take their usual values from TourConfig and manage without it.
 */
#include "commands/tours/tour_rules.h"

#include "data/framework/assets_manager.h"
#include "data/records/map/tour_config.h"

namespace Zal {

// The earlier end counts, and MinTimeRemaining, in seconds, is taken off it. With 600 seconds left
// and a minimum of 300, the result is 300000. Without any end it is INT64_MAX.
int64_t TourRules::TimeToPay(const TourBattleEvent& tour, const TourEvent* season) {
  auto left = tour.Actual.EndIn();
  const auto seasonLeft = season ? season->Actual.EndIn() : std::nullopt;
  if (seasonLeft && (!left || seasonLeft->Ticks < left->Ticks)) left = seasonLeft;
  const auto config = GetConfiguration<TourConfig>();
  if (!left) return INT64_MAX;
  return left->Ticks / Orvex::TimeSpan::FromMilliseconds(1).Ticks -
         (config ? int64_t{config->MinTimeRemaining} * 1000 : 0);
}

bool TourRules::IsLongEnough(const TourBattleEvent& tour, const TourEvent* season) {
  return TimeToPay(tour, season) > 0;
}

// An invalid price of the tour's own is passed over like a missing one.
Ptr<IResourceCost> TourRules::ReplayCostOf(const TourBattleEvent& tour) {
  if (tour.ReplayCost && tour.ReplayCost->IsValid("Tour Replay Cost")) return tour.ReplayCost;
  const auto config = GetConfiguration<TourConfig>();
  const Ptr<ResourceCost> usual = config ? config->ReplayCost : nullptr;
  return usual && usual->IsValid("Usual tour replay cost") ? usual : nullptr;
}

}  // namespace Zal
