#include "analytics/hub/creature_properties.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

Properties PropertiesOfCreature(const std::string& creatureId) {
  const std::string unknown = NOT_AVAILABLE;
  const auto species = DataLink<CreatureStaticData>(creatureId).GetNoWarning();
  const auto creature = PlayerSave::Instance().GetOwnedCreature(creatureId);
  return {{"creature_id", creature ? creatureId : unknown},
          {"creature_name", species ? species->DevName : unknown},
          {"creature_type", species ? species->Rarity()->DevName : unknown},
          {"creature_level", creature ? std::any(creature->Level) : std::any(unknown)}};
}

}  // namespace Zal
