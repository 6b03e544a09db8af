// Where the data manager finds abilities by their texts, and the pictures for their icons.
#include "base/values/text.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_icon_data.h"

namespace Zal {

// Letter case does not matter. When several abilities share the text, the first in the
// dictionary's order wins; null when none has it.
Ptr<AbilityStaticData> DataManager::GetAbilityStaticDataWithDescription(const std::string& description) {
  for (const auto& [_, ability] : Data.AbilityStaticData.Dictionary()) {
    if (Orvex::EqualsIgnoringCase(ability->Description, description)) return ability;
  }
  return nullptr;
}

std::vector<Ptr<BehaviorIconData>> DataManager::GetAbilityIconConcatenationRankingList() {
  std::vector<Ptr<BehaviorIconData>> ranking;
  const Ptr<AbilityIconConcatenationConfig> config = Data.AbilityIconConcatenationConfig.Get();
  if (!config) return ranking;
  for (const auto& link : config->IconRankingConfig) {
    // The order of the links is the ranking. A guid that is not in the table is left out and the
    // later icons move up: links a, b, c without a record for b give a, c.
    if (Ptr<BehaviorIconData> icon = Data.BehaviorIconDataDB.Find(link.Guid)) {
      ranking.push_back(std::move(icon));
    }
  }
  return ranking;
}

Ptr<BehaviorDestroyShieldIconData> DataManager::GetDestroyShieldIconData() {
  for (const auto& [_, icon] : Data.BehaviorIconDataDB.Dictionary()) {
    // As gives null for an icon of another class, so the loop ends at the first icon of this one.
    if (auto destroyShield = icon.As<BehaviorDestroyShieldIconData>()) return destroyShield;
  }
  return nullptr;
}

}  // namespace Zal
