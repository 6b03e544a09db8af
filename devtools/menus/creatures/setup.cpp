#include "core/setup/setup.h"

#include "devtools/framework/debug_factory.h"
#include "devtools/menus/creatures/ability_menu.h"
#include "devtools/menus/creatures/boosts_menu.h"
#include "devtools/menus/creatures/creature_cheats.h"
#include "devtools/menus/creatures/fusion_menu.h"
#include "devtools/menus/creatures/roster_menu.h"

namespace Zal {

const Setup CREATURE_MENUS([](Engine::World& world) {
  constexpr auto MENU = GameState::MainMenu, SHEET = GameState::CharacterSheet;
  DefineDebugMenu(world, DebugMenuId::Roster, &ShowRosterMenu, {MENU, SHEET});
  DefineDebugMenu(world, DebugMenuId::AEPs, &ShowBoostsMenu, {MENU, SHEET});
  DefineDebugMenu(world, DebugMenuId::AbilityDescriptions, &ShowAbilityMenu, {MENU, SHEET});
  DefineDebugMenu(world, DebugMenuId::Fusion, &ShowFusionMenu, {MENU, SHEET});
  DefineDebugMenu(world, DebugMenuId::MultiFusion, &ShowMultiFusionMenu, {SHEET});
  DefineCreatureCheats(world);
});

}  // namespace Zal
