// The species that a player follows on the map.
#pragma once
#include <algorithm>

#include "commands/map/creature_tracker.h"

namespace Backend {

struct Tracker : Zal::CreatureTrackerSave {
  static constexpr const char* KIND = "tracker";
  bool IsTracked(const std::string& species) const {
    return std::ranges::count(TrackerSlots, species, &Zal::CreatureTrackerSlot::TrackedCreature) > 0;
  }
};

}  // namespace Backend
