#include "commands/map/spawn_location_info.h"

namespace Zal {

const char* NameOf(SpawnSource source) {
  constexpr const char* NAMES[] = {"Normal", "Pheromone", "Event", "Required", "Tutorial", "Raid"};
  return NAMES[static_cast<size_t>(source)];
}

}  // namespace Zal
