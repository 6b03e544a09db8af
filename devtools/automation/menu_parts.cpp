// The start-up, the main menu and what is opened from it.
#include "core/setup/definitions.h"
#include "core/setup/setup.h"
#include "devtools/automation/automatable.h"
#include "devtools/automation/automation_manager.h"
#include "devtools/automation/missing_texts.h"
#include "engine/interface/tap.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_battle_pass.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/missions_page.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/world/render/resident_radar_service.h"
#include "net/auth/visitor.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/start_up/bootstrap_controller.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

template <int32_t PAGE>
Engine::Routine OpenPage(Engine::Ref<BottomBarController> bar) {
  co_await Finger::Tap(bar->GetToggle(PAGE));
}
template <MapButtonPlace PLACE>
Engine::Routine Open(Engine::Ref<MapButtons> buttons) {
  co_await Finger::Tap(buttons->Find(PLACE));
}

// Nothing happens by itself any more, and the player can go on.
bool IsAtRest() {
  const auto& rewards = RewardCollectController::Instance();
  return IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay() &&
         !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         ResidentRadarService::Instance().IsMapComplete() && !rewards.IsUnderWay() &&
         !UIManager::Instance().IsInputsAllBlocked();
}

// Closes what opens by itself, as somebody who wants to play does.
Engine::Routine Arrive(Engine::Ref<MainMenuSceneManager>) {
  constexpr double LOOK = 0.5;  // seconds
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  for (int calm = 0; calm < 3; calm++) {
    const PopupManager& popups = PopupManager::Instance();
    obstacle = popups.IsPopupOpen() ? popups.GetLastPopupOpened()->Name() + " is open" : "it isn't at rest";
    Finger::Listen();
    if (popups.IsPopupOpen()) Engine::PressBackButton();
    if (popups.IsPopupOpen() || !IsAtRest()) calm = -1;
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

Engine::Routine ClaimFirstOfPass(Engine::Ref<PopupBattlePass> pass) {
  for (const auto& reward : pass->Owner().GetAllBelow<CollectableReward>()) {
    if (!reward->CanCollect()) continue;
    co_await Finger::TapPart(reward, "_collectButton");
    co_return;
  }
  throw Engine::InvalidOperation("There is nothing to collect in the battle pass.");
}

void ForceVisitor(BootstrapController&) {
  LoginManager::Instance().SetLoginMethod(OrvexNetWrapper::GetService<OrvexNet::Visitor>().Get());
}

void DefineMenu(Engine::World& world) {
  DefineAutomatable<BootstrapController>(world, "BootstrapController").Does("ForceVisitor", &ForceVisitor);
  DefineAutomatable<MainMenuSceneManager>(world, "MainMenuSceneManager")
      .Does("Arrive", &Arrive)
      .Tests("Bootstrap", [](MainMenuSceneManager&) { return true; });
  DefineAutomatable<BottomBarController>(world, "BottomBarController")
      .Does("OpenMarketplace", &OpenPage<MainMenuIndexes::STORE_INDEX>)
      .Does("OpenRoster", &OpenPage<MainMenuIndexes::ROSTER_INDEX>)
      .Does("OpenMap", &OpenPage<MainMenuIndexes::MAP_INDEX>)
      .Does("OpenBattle", &OpenPage<MainMenuIndexes::BATTLE_INDEX>);
  DefineAutomatable<TopBarButtons>(world, "TopBarButtons")
      .Presses("OpenBuyDarts", "_dartButton")
      .Does("ClosePotentialOverlays", [](TopBarButtons&) { PopupManager::Instance().CloseAllPopup(); });
  DefineAutomatable<MapButtons>(world, "OpenInventoryButton")
      .Does("OpenInventory", &Open<MapButtonPlace::Inventory>);
  DefineAutomatable<MapButtons>(world, "OpenGuideButton").Does("Click", &Open<MapButtonPlace::Guide>);
  DefineAutomatable<MapButtons>(world, "OpenMissionsButton").Does("Click", &Open<MapButtonPlace::Missions>);
  DefineAutomatable<MapButtons>(world, "BattlePassMenuButtonController")
      .Does("Click", &Open<MapButtonPlace::Pass>);
}

}  // namespace

const Setup MENU_PARTS([](Engine::World& world) {
  DefineManager<AutomationManager>(world);
  DefineMenu(world);
  DefineAutomatable<LocalizationTest>(world, "LocalizationTest")
      .Does("PrintMissingLocalizations", [](LocalizationTest& test) { test.PrintMissingLocalizations(); })
      .Tests("NoUnlocalizedStrings",
             [](LocalizationTest& test) { return test.UnlocalizedStrings().empty(); });
  DefineAutomatable<PopupAcceptPushNotifications>(world, "PopupAcceptPushNotifications")
      .Presses("Dismiss", "_laterButton");
  DefineAutomatable<PopupBattlePass>(world, "BattlePassTabManager")
      .Presses("OpenMissionTab", "_missionsTab")
      .Presses("OpenBattlePassTab", "_passTab");
  DefineAutomatable<PopupBattlePass>(world, "BattlePassUI")
      .Does("ClaimFirst", &ClaimFirstOfPass)
      .Tests("BattlePassActiveAndCanProgress",
             [](PopupBattlePass&) { return BattlePassManager::Save().Experience > 0; });
  DefineAutomatable<MissionsPage>(world, "MissionV2ContentView")
      .Does("CollectAll", [](Engine::Ref<MissionsPage> page) { return Finger::Tap(page->CollectAllButton); })
      .Tests("CanClaimMissions", [](MissionsPage&) { return MissionV2Manager::RewardsReadyToCollect() > 0; });
});

}  // namespace Zal
