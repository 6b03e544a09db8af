#include "creatures/sheet/model/character_sheet_util.h"

#include "base/values/text.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/size.h"
#include "engine/core/contains.h"

namespace Zal {

std::string CharacterSheetUtil::GetSceneNameByCreature(const CreatureStaticData& species) {
  // A size that came after this version has the most room.
  const std::string size = species.Size()->DevName;
  const bool isSmaller = size == "Small" || size == "Medium";
  return (species.IsHybrid() ? "Fusion" : "CharacterSheet") + (isSmaller ? size : "Large");
}

std::string CharacterSheetUtil::GetBundleSceneNameForCreature(const CreatureStaticData& species) {
  const std::string scene = Orvex::ToLower(GetSceneNameByCreature(species));
  const auto has = [&scene](const char* word) { return Engine::Contains(scene, word); };
  const std::string size = has("small") ? "small" : has("medium") ? "medium" : "large";
  if (!has("fusion")) return "scene_appcharactersheetenv" + size + "scenescharactersheet" + size;
  // Only the medium one lies in a folder called "scenes".
  return "scene_appfusionenv" + size + (size == "medium" ? "scenes" : "scene") + "fusion" + size;
}

}  // namespace Zal
