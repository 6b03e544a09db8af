#include "battle/arena/shown_arena.h"

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"

namespace Zal {

std::string NumberOfArena(const ArenaStaticData& arena) {
  const auto rules = GetConfiguration<BattleConfiguration>();
  const bool isElite = rules && rules->EliteArena.GetNoWarning().Get() == &arena;
  return isElite ? "" : Localize("IDS_ARENA") + " " + std::to_string(arena.TypeId);
}

}  // namespace Zal
