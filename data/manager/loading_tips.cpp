// The order in which the search for an opponent shows its tips: by chance, but those of heavy groups mostly first.
#include <random>

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/loading_tips_data.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using WeightedTip = TipsGroupData::WeightedTip;

// Takes one tip out of the list; a tip is the more likely the more it weighs.
WeightedTip TakeWeightedTip(std::vector<WeightedTip>& tips, float totalWeight) {
  float draw = Engine::World::Current().Random.Range(0.0f, totalWeight);
  size_t place = 0;
  while (place + 1 < tips.size() && draw > tips[place].Weight) draw -= tips[place++].Weight;
  const WeightedTip tip = tips[place];
  tips.erase(tips.begin() + static_cast<std::ptrdiff_t>(place));
  return tip;
}

}  // namespace

void DataManager::ResetPlayerTipList() {
  PlayerTipList.clear();
  std::vector<WeightedTip> tips;
  float totalWeight = 0;
  for (const auto& [_, group] : Data.TipsGroupData.Dictionary()) {
    for (const WeightedTip& tip : group->GetPlayerWeightedTips()) {
      if (!tip.Tip) continue;
      tips.push_back(tip);
      totalWeight += tip.Weight;
    }
  }
  std::ranges::shuffle(tips, std::mt19937(static_cast<uint32_t>(RunningGame::Current().SeedOfToday())));
  while (!tips.empty()) {
    const WeightedTip tip = TakeWeightedTip(tips, totalWeight);
    totalWeight -= tip.Weight;
    PlayerTipList.push_back(tip.Tip);
  }
}

}  // namespace Zal
