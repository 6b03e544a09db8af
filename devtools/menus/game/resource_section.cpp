#include "devtools/menus/game/resource_section.h"

#include <algorithm>

#include "devtools/framework/resource_cheats.h"

namespace Zal {

namespace {

using Resources = std::vector<NamedResource>;
// How much more a resource is to become, or less.
using ChangeOf = std::function<int64_t(const ResourceTypeData&)>;

void Change(const Resources& resources, const ChangeOf& changeOf) {
  std::vector<ResourceChange> changes;
  for (const auto& [_, resource] : resources) changes.push_back({resource, changeOf(*resource)});
  ChangeResources(changes);
}

int64_t UpToMaximum(const ResourceTypeData& resource) {
  return std::max<int64_t>(resource.GetInventoryMax() - HeldOf(resource), 0);
}
int64_t DownToNothing(const ResourceTypeData& resource) { return -HeldOf(resource); }

std::vector<DebugEntry::Action> ActionsFor(const std::string& prefix, const Resources& resources) {
  return {{prefix + "max", [resources] { Change(resources, &UpToMaximum); }},
          {prefix + "clear", [resources] { Change(resources, &DownToNothing); }}};
}

}  // namespace

void ListResources(DebugMenu& menu, std::string& chosenName, const std::vector<NamedResource>& resources,
                   const std::vector<int64_t>& steps) {
  if (resources.empty()) return menu.Value("Resources", "none");
  const auto found = std::ranges::find(resources, chosenName, &NamedResource::Name);
  const NamedResource chosen = found == resources.end() ? resources.front() : *found;
  const auto options = [resources] {
    std::vector<DebugOption> names;
    for (const auto& [name, _] : resources) names.push_back({name, name});
    return names;
  };
  menu.Choice("Resource", chosen.Name, options,
              [&chosenName](const std::string& name) { chosenName = name; });
  const auto setAmount = [chosen](int64_t amount) {
    Change({chosen}, [amount](const ResourceTypeData& resource) { return amount - HeldOf(resource); });
  };
  menu.Number("Amount", HeldOf(*chosen.Resource), setAmount, steps);
  menu.Buttons(ActionsFor("This: ", {chosen}));

  std::vector<DebugEntry::Action> forAll = ActionsFor("All: ", resources);
  for (const int64_t step : {steps.front(), steps.back()}) {
    const auto change = [resources, step] {
      Change(resources,
             [step](const ResourceTypeData& resource) { return std::min(step, resource.GetGameplayMax()); });
    };
    forAll.push_back({"All: " + std::string(step > 0 ? "+" : "") + std::to_string(step), change});
  }
  menu.Buttons(std::move(forAll));
}

}  // namespace Zal
