// What care for a creature in a sanctuary brings. Client and server ask here, each for the player whose
// needs it knows. The less a creature still needs of a kind of care, the less it brings; with time the need comes back.
#pragma once
#include <map>

#include "commands/player/player_status.h"
#include "commands/sanctuaries/sanctuary_object.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

class Creature;

struct CaringRules {
  // The item that such care takes; -1 for no kind of care.
  static int32_t ResourceOf(CaringType kind);
  static CaringType KindOf(int32_t resourceId);

  // None when the player hasn't cared for the creature in this way.
  static const SanctuaryCreatureNeedsEntry* FindNeed(const SanctuaryCreatureNeeds& needs,
                                                     const std::string& species, int64_t owner,
                                                     CaringType kind);
  // DNA of the creature's species; at least 1.
  static int64_t DnaOfNextCare(const SanctuaryCreatureNeeds& needs, int32_t sanctuaryLevel,
                               const SanctuaryDinoObject* dino, CaringType kind);
  // What each care brings until the need is used up.
  static std::map<CaringType, std::vector<int64_t>> DnaOfAllCare(const SanctuaryCreatureNeeds& needs,
                                                                 int32_t sanctuaryLevel,
                                                                 const SanctuaryDinoObject* dino);
  // The player can leave such a creature there; his level may still be too low.
  static bool CanLiveThere(const Creature& creature);
  // What the sanctuary gains.
  static int64_t PointsOfCare(const SanctuaryDinoObject& dino);
  static int32_t LevelOf(const SanctuaryObject* sanctuary);
};

}  // namespace Zal
