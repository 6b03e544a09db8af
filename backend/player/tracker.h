// The species that a player follows on the map.
#pragma once

#include "commands/map/creature_tracker.h"
#include "engine/core/contains.h"

namespace Backend {

struct Tracker : Zal::CreatureTrackerSave {
  static constexpr const char* KIND = "tracker";
  bool IsTracked(const std::string& species) const {
    return Engine::Contains(TrackerSlots, species, &Zal::CreatureTrackerSlot::TrackedCreature);
  }
};

}  // namespace Backend
