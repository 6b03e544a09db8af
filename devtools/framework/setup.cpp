#include "core/setup/setup.h"

#include <map>

#include "base/values/text.h"
#include "core/developers/debug_options.h"
#include "core/setup/definitions.h"
#include "devtools/framework/debug_build_text.h"
#include "devtools/framework/debug_factory.h"
#include "engine/core/contains.h"
#include "session/states/game_state_controller.h"

namespace Zal {

namespace {

using Offered = std::map<std::string, DebugMenuId>;

// All menus that make sense where the player is.
Offered OfferedMenus() {
  const GameState state = GameStateController::Instance().GetState();
  Offered offered;
  for (const auto& [id, definition] : Engine::World::Current().Get<DebugMenus>().ById)
    if (Engine::Contains(definition.OfferedIn, state)) offered.emplace(NameOf(id), id);
  return offered;
}

// --- Entries, by what they say

struct Finder {
  std::string Typed;
  std::multimap<std::string, DebugMenuId> Entries;  // "Profile: Level"
};

void LookUpEntries(const Offered& offered, Finder& finder) {
  for (const auto& [name, id] : offered) {
    DebugMenu::Kept kept;
    const Parameters arguments;
    DebugMenu menu(kept, arguments);
    Engine::World::Current().Get<DebugMenus>().ById.at(id).Show(menu);
    for (const DebugEntry& entry : menu.Entries()) {
      if (!entry.Label.empty()) finder.Entries.emplace(name + ": " + entry.Label, id);
      if (entry.Type != DebugEntry::Kind::Buttons) continue;
      for (const auto& action : entry.Actions) finder.Entries.emplace(name + ": " + action.Label, id);
    }
  }
}

void ListFound(DebugMenu& menu, const Finder& finder) {
  constexpr int MOST = 30;
  int count = 0;
  for (const auto& [text, id] : finder.Entries)
    if (Orvex::ContainsIgnoringCase(text, finder.Typed) && ++count <= MOST)
      menu.Button(text, [id = id] { DebugFactory::Open(id); });
  if (count == 0) menu.Value("Found", "nothing");
  if (count > MOST) menu.Value("More", std::to_string(count - MOST));
}

void ShowCheatMenu(DebugMenu& menu) {
  const Offered offered = OfferedMenus();
  Finder& finder = menu.Keep<Finder>();
  menu.Search("Find an entry", finder.Typed, [&finder, offered](const std::string& typed) {
    if (finder.Entries.empty()) LookUpEntries(offered, finder);
    finder.Typed = typed;
  });
  if (!finder.Typed.empty()) return ListFound(menu, finder);
  std::vector<DebugEntry::Action> pair;
  for (const auto& [name, id] : offered) {
    pair.push_back({name, [id = id] { DebugFactory::Open(id); }});
    if (pair.size() == 2) menu.Buttons(std::exchange(pair, {}));
  }
  if (!pair.empty()) menu.Buttons(std::move(pair));
}

}  // namespace

const Setup DEBUG_MENUS([](Engine::World& world) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineManager<DebugFactory>(world);
  DefineManager<DebugBuildText>(world);
  DefineDebugMenu(world, DebugMenuId::Cheat, &ShowCheatMenu, {});
});

}  // namespace Zal
