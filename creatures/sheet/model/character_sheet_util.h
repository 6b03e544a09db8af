// The scenes in which a species is shown.
#pragma once
#include <string>

#include "data/records/forward.h"

namespace Zal {

struct CharacterSheetUtil {
  static constexpr const char* UI_SCENE = "CharacterSheetUi";
  // The laboratory, which is as large as the species.
  static std::string GetSceneNameByCreature(const CreatureStaticData& species);
  static std::string GetBundleSceneNameForCreature(const CreatureStaticData& species);
};

}  // namespace Zal
