#include "core/setup/setup.h"

#include <algorithm>

#include "core/developers/debug_options.h"
#include "core/setup/definitions.h"
#include "devtools/framework/debug_build_text.h"
#include "devtools/framework/debug_factory.h"
#include "session/states/game_state_controller.h"

namespace Zal {

namespace {

// All menus that make sense where the player is.
void ShowCheatMenu(DebugMenu& menu) {
  const GameState state = GameStateController::Instance().GetState();
  std::vector<std::pair<std::string, DebugMenuId>> offered;
  for (const auto& [id, definition] : Engine::World::Current().Get<DebugMenus>().ById) {
    if (std::ranges::count(definition.OfferedIn, state) > 0) offered.emplace_back(NameOf(id), id);
  }
  std::ranges::sort(offered);
  for (const auto& [name, id] : offered) menu.Button(name, [id = id] { DebugFactory::Open(id); });
}

}  // namespace

const Setup DEBUG_MENUS([](Engine::World& world) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineManager<DebugFactory>(world);
  DefineManager<DebugBuildText>(world);
  DefineDebugMenu(world, DebugMenuId::Cheat, &ShowCheatMenu, {});
});

}  // namespace Zal
