#include "core/setup/setup.h"

#include "commands/session/emulate_direct_message.h"
#include "core/setup/definitions.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/game/core_menu.h"
#include "devtools/menus/game/currencies_menu.h"
#include "devtools/menus/game/daily_reset_manager.h"
#include "devtools/menus/game/interface_menu.h"
#include "devtools/menus/game/live_events_menu.h"
#include "devtools/menus/game/profile_menu.h"
#include "devtools/menus/game/reading_menus.h"
#include "devtools/menus/game/same_server_menu.h"
#include "devtools/menus/game/tools_menu.h"

namespace Zal {

const Setup GAME_MENUS([](Engine::World& world) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineManager<Cheat_DailyResetManager>(world);
  DefineManager<UiDebugHandler>(world);
  DefineCheat<EmulateReliableDirectMessageRequest>(world);
  DefineProfileCheats(world);
  DefineDebugMenu(world, DebugMenuId::Profile, &ShowProfileMenu);
  DefineDebugMenu(world, DebugMenuId::Tools, &ShowToolsMenu);
  // Also where players go from there: a connection may break anywhere.
  DefineDebugMenu(world, DebugMenuId::Core, &ShowCoreMenu,
                  {GameState::MainMenu, GameState::CharacterSheet, GameState::Drone, GameState::Battle,
                   GameState::Sanctuary, GameState::CampaignMap, GameState::TourMap, GameState::IsleOfTrial,
                   GameState::IsleOfTrialHard, GameState::IotDrone, GameState::VaVezerode});
  DefineDebugMenu(world, DebugMenuId::Currencies, &ShowCurrenciesMenu);
  DefineDebugMenu(world, DebugMenuId::Inventory, &ShowInventoryMenu);
  DefineDebugMenu(world, DebugMenuId::GlimraEvents, &ShowLiveEventsMenu);
  DefineDebugMenu(world, DebugMenuId::Gtss, &ShowSameServerMenu);
  DefineDebugMenu(world, DebugMenuId::LoadingTips, &ShowLoadingTipsMenu);
  DefineDebugMenu(world, DebugMenuId::NewsCenter, &ShowNewsMenu);
  DefineDebugMenu(world, DebugMenuId::Popups, &ShowPopupsMenu);
  DefineDebugMenu(world, DebugMenuId::Ui, &ShowInterfaceMenu,
                  {GameState::MainMenu, GameState::CharacterSheet});
});

}  // namespace Zal
