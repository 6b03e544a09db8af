#include "devtools/menus/roads/road_creatures.h"

#include <algorithm>

#include "creatures/stats/aep_helper.h"
#include "creatures/stats/creature_health.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

constexpr const char *ALL = "All", *OWNED = "Owned", *MISSING = "Not owned", *ALIVE = "Alive", *DEAD = "Dead";

void Choose(DebugMenu& menu, const std::string& label, std::string& chosen,
            const std::vector<const char*>& texts) {
  std::vector<DebugOption> options;
  for (const char* const text : texts) options.push_back({text, text});
  menu.Choice(
      label, chosen, [options] { return options; }, [&chosen](const std::string& key) { chosen = key; });
}

void ListCreature(DebugMenu& menu, const std::string& species, const CreatureHpState& state) {
  const PlayerSave& save = PlayerSave::Instance();
  menu.Heading(DataLink<CreatureStaticData>(species).GetOrDefault()->DevName);
  menu.Value("GUID", species);
  const auto creature = save.GetOwnedCreature(species);
  if (!creature) return menu.Value("Discovered", save.GetCreature(species) ? "yes" : "no");
  using Attribute = AEPHelper::AttributeType;
  const auto boost = [&creature](Attribute type) {
    return std::to_string(creature->GetAepAmount(AEPHelper::GetAepResource(type)));
  };
  menu.Value("Level", std::to_string(creature->Level));
  menu.Value("Boosts", boost(Attribute::Health) + " health, " + boost(Attribute::Attack) + " attack, " +
                           boost(Attribute::Speed) + " speed");
  const CreatureHealth health = CreatureHealth::Of(*creature, &state);
  menu.Value("Health", std::to_string(health.Left) + " of " + std::to_string(health.Most));
}

}  // namespace

std::string ListCreatures(DebugMenu& menu, RoadCreatures& shown, const std::vector<std::string>& species,
                          const StateOfSpecies& stateOf) {
  const PlayerSave& save = PlayerSave::Instance();
  Choose(menu, "Show", shown.Ownership, {ALL, OWNED, MISSING});
  Choose(menu, "In health", shown.Health, {ALL, ALIVE, DEAD});
  std::vector<DebugMenu::Line> lines;
  for (const std::string& guid : species) {
    const bool isOwned = bool(save.GetOwnedCreature(guid)), isDead = stateOf(guid)->IsDead;
    if (shown.Ownership != ALL && (shown.Ownership == OWNED) != isOwned) continue;
    if (shown.Health != ALL && (shown.Health == DEAD) != isDead) continue;
    lines.push_back({guid,
                     {DataLink<CreatureStaticData>(guid).GetOrDefault()->DevName, isOwned ? OWNED : MISSING,
                      isDead ? DEAD : ALIVE}});
  }
  std::ranges::stable_sort(lines, {}, [](const auto& line) { return line.Cells.front(); });
  menu.Table(shown.Table, {"Creature", "Owned", "Health"}, std::move(lines));
  const std::string& chosen = shown.Table.Chosen;
  if (!Engine::Contains(species, chosen)) return "";
  ListCreature(menu, chosen, *stateOf(chosen));
  return save.GetOwnedCreature(chosen) ? chosen : "";
}

}  // namespace Zal
