#include "creatures/cost_reduction/creature_cost_reduction_manager.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "features/live_events/live_events.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

void CreatureCostReductionManager::OnCreated() {
  LiveEvents<CreatureCostReductionEvent>::Follow(_listeners, [this] {
    // The start-up doesn't know yet whether the tutorial is complete.
    if (GetDiscountStats(GetEvent()).IsValid()) {
      CallToActionHelper::DispatchCreatureDiscount();
    } else {
      CallToActionHelper::RemoveCreatureDiscount();
    }
    OnCreatureCostReductionUpdate.Raise(GetUpdate());
  });
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent,
                 [this](bool) { OnCreatureCostReductionUpdate.Raise(GetUpdate()); });
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene page, bool, const std::string&) {
    if (page == MainMenuScene::Roster) CallToActionHelper::RemoveCreatureDiscount();
  });
}

auto CreatureCostReductionManager::GetUpdate() -> DiscountStats {
  return RunningGame::Current().IsTutorialComplete() ? GetDiscountStats(GetEvent()) : DiscountStats();
}

Ptr<CreatureCostReductionEvent> CreatureCostReductionManager::GetEvent() {
  return CreatureCostReductionEvent::Choose(LiveEvents<CreatureCostReductionEvent>::Running());
}

auto CreatureCostReductionManager::GetDiscountStats(const Ptr<CreatureCostReductionEvent>& event)
    -> DiscountStats {
  DiscountStats stats;
  if (!event) return stats;
  for (const Ptr<CreatureCostReductionObject>& entry : event->CostReductionByRarity) {
    const Ptr<RarityStaticData> rarity = entry->RarityFilter.GetNoWarning();
    if (!rarity || !entry->HasCostReduction()) continue;
    stats.HighestDiscount = std::max(stats.HighestDiscount, entry->GetHighestReductionPercentage());
    const std::string name = Localize(rarity->LocalizedName);
    if (!Engine::Contains(stats.DiscountedRarities, name)) stats.DiscountedRarities.push_back(name);
  }
  return stats;
}

// More names than one would be too long for a banner.
std::string CreatureCostReductionManager::GetLocalisedString(const DiscountStats& stats) {
  if (stats.DiscountedRarities.size() != 1) return Localize("IDS_CREATURE_COST_REDUCTION_GENERIC");
  return Localize("IDS_CREATURE_COST_REDUCTION_DYNAMIC",
                  {stats.HighestDiscount, stats.DiscountedRarities.front()});
}

Ptr<CreatureCostReductionObject> CreatureCostReductionManager::GetReduction(
    const CreatureStaticData& species) {
  if (!RunningGame::Current().IsTutorialComplete()) return nullptr;
  const Ptr<CreatureCostReductionEvent> event = GetEvent();
  return event ? event->GetCostReductionByCreature(species) : nullptr;
}

}  // namespace Zal
