#include "creatures/tooltip/creature_texts.h"

#include "core/util/localize.h"
#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/recipe.h"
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

std::string DescribeFusions(const CreatureStaticData& species) {
  if (!PlayerSave::Instance().IsCreatureDiscovered(species)) return "";
  std::string text, hybrids;
  DataManager& data = DataManager::Instance();
  const auto recipes = data.GetRecipeFor(species);
  if (!recipes.empty()) {
    const auto first = recipes.front()->Ingredient1.GetNoWarning(),
               second = recipes.front()->Ingredient2.GetNoWarning();
    if (first && second)
      text = Localize("IDS_TOOLTIP_INGREDIENTS", {NameForPlayer(*first), NameForPlayer(*second),
                                                  recipes.front()->GetRequiredLevelForFusion()});
  }
  for (const Ptr<Recipe>& recipe : data.GetRecipeFrom(species)) {
    const auto hybrid = recipe->Result.GetNoWarning();
    if (hybrid && hybrid->IsPlayable()) hybrids += (hybrids.empty() ? "" : ", ") + NameForPlayer(*hybrid);
  }
  if (!hybrids.empty()) text += (text.empty() ? "" : "\n") + Localize("IDS_SHEET_HYBRIDS") + ": " + hybrids;
  return text;
}

}  // namespace Zal
