#include "devtools/menus/game/currencies_menu.h"

#include <algorithm>
#include <set>

#include "base/values/text.h"
#include "commands/rewards/collect_reward.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_data.h"
#include "data/records/settings/inventory_slots.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/game/collectible_section.h"
#include "devtools/menus/game/resource_section.h"
#include "events/debug_menu_events.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

namespace {

struct Chosen {
  std::string Resource = "SOFTCASH", RewardGuid, RewardName;
  ChosenCollectible Collectible;
};

template <class... Kinds>
std::vector<NamedResource> ResourcesOf() {
  std::vector<NamedResource> resources;
  const auto add = [&resources](const auto& records) {
    for (const auto& record : records) {
      if (const std::string name(Orvex::Trim(record->DevName)); !name.empty())
        resources.push_back({Orvex::ToUpper(name), record});
    }
  };
  (add(DataManager::Instance().GetResources<Kinds>()), ...);
  std::ranges::stable_sort(resources, {}, &NamedResource::Name);
  return resources;
}

// --- Rewards

// Of those with the same name, the first one.
std::vector<DebugOption> RewardOptions() {
  std::vector<DebugOption> options;
  std::set<std::string> names;
  for (const auto& [guid, reward] : DataManager::Instance().Data.RewardData.Dictionary()) {
    if (!Orvex::Trim(reward->DevName).empty() && names.insert(reward->DevName).second)
      options.push_back({reward->DevName, guid});
  }
  std::ranges::sort(options, {}, &DebugOption::Text);
  return options;
}

// The player sees what he gets once the menu is closed.
void Collect(const std::string& guid) {
  CollectReward_Request request;
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.RewardId = guid;
  const auto collecting = SendCheat(request);
  collecting.WhenDone([collecting] {
    if (HasSucceeded(collecting.Result())) EventDelegate::FireCloseDebugMenu();
  });
}

void ListRewards(DebugMenu& menu, Chosen& chosen) {
  menu.Heading("Rewards");
  menu.Choice("Reward", chosen.RewardName, &RewardOptions, [&chosen](const std::string& guid) {
    chosen.RewardGuid = guid;
    chosen.RewardName = DataManager::Instance().Data.RewardData.Find(guid)->DevName;
  });
  if (!chosen.RewardGuid.empty())
    menu.Button("Collect reward", [guid = chosen.RewardGuid] { Collect(guid); });
}

}  // namespace

void ShowCurrenciesMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  const auto resources = ResourcesOf<CurrencyResourceData, AEPResourceData, CaringResourceData,
                                     AEPResetTokenResourceData, GenericDNAResourceData, IOTTicketResource>();
  menu.Heading("Resources");
  ListResources(menu, chosen.Resource, resources, {-100, 100, 1000});
  ListRewards(menu, chosen);
  ListCollectibles(menu, chosen.Collectible);
}

void ShowInventoryMenu(DebugMenu& menu) {
  std::vector<NamedResource> scents;
  for (const auto& item : DataManager::Instance().Data.InventoryItems.Records()) {
    const auto resource = item->ItemData.GetNoWarning().As<PheromoneResourceData>();
    const auto scent = resource ? resource->PheromoneData.GetNoWarning() : nullptr;
    if (scent) scents.push_back({Localize(scent->LocalizedName), resource});
  }
  ListResources(menu, menu.Keep<std::string>(), scents, {-10, -1, 1, 10});
}

}  // namespace Zal
