/*
 * Looks up open sanctuaries and creatures that are away, and lets needs come back after care. The
 * shared answer IsInSanctuary reads the same list as Has.
 */
#include "backend/player/sanctuaries.h"

#include <algorithm>
#include <cstdlib>

#include "backend/framework/area.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/caring_preference_config.h"

namespace Backend {

// A point may have closed sanctuaries in the list too, so the place alone isn't enough: the first
// active one there counts.
Engine::Ptr<Zal::SanctuaryObject> SanctuariesOfCell::FindOpen(uint64_t pointId) const {
  const auto found = std::ranges::find_if(All, [pointId](const auto& sanctuary) {
    return sanctuary->PointIdAsUlong() == pointId && sanctuary->IsActive();
  });
  return found == All.end() ? nullptr : *found;
}

bool CreaturesAway::Has(const std::string& species) const {
  return std::ranges::any_of(All, [&](const auto& dino) { return dino->CreatureId == species; });
}

// Forgets each act of care that is at least the refill time away from now, in either direction:
// with 60 minutes, 3,600,000 ms. Without the configuration, all of them stay.
void RefillNeeds(Account& player) {
  const auto limits = Zal::GetConfiguration<Zal::CaringDiminishingValuesConfig>();
  if (!limits) return;
  const int64_t refill = limits->RefillTimeInMinutes * Orvex::MS_PER_MINUTE;
  // What is far ahead was done by a wrong clock.
  std::erase_if(player.Get<Status>().ProvidedCaringNeeds.CreaturesNeeds, [&](const auto& need) {
    return std::abs(player.World.Clock.Time() - need.LastActionTimestamp) >= refill;
  });
}

const Area SANCTUARY_ANSWERS([](Answers& answers) {
  answers.IsInSanctuary = [](Account& player, const std::string& species) {
    return player.Get<CreaturesAway>().Has(species);
  };
});

}  // namespace Backend
