#include "creatures/tooltip/creature_texts.h"

#include "core/util/localize.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "session/player/player_save.h"

namespace Zal {

std::string NameForPlayer(const CreatureStaticData& species) {
  const bool isKnown = PlayerSave::Instance().IsCreatureDiscovered(species);
  return Localize(isKnown ? species.LocalizedKeyName : "IDS_UNDISCOVERED_CREATURE_TITLE");
}

std::string TextOfRaised(const std::string& value, const RaisedStat& raised,
                         const CreatureStaticData& species) {
  const std::string text = AEPHelper::Colourise(value, raised.Stat, raised.BoostLevel, raised.IsBoostClamped);
  const bool hasPrestige =
      CreaturePrestigeHelper::IsStatBoostedByPrestige(species, raised.PrestigeLevel, raised.Stat);
  return hasPrestige ? text + "<sprite=Prestige>" : text;
}

}  // namespace Zal
