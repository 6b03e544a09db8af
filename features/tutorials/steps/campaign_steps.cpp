// The player's first missions: he chooses one on the campaign's map, and fights until he has won it.
#include "base/toolbox/scene_extensions.h"
#include "commands/campaign/campaign_progression.h"
#include "data/records/tutorials/game_steps.h"
#include "data/records/tutorials/play_steps.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/node_map/loading_gate.h"
#include "features/node_map/node_map_scene_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tutorials/battle_wait.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "features/tutorials/tap_pointer.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Engine::Ref;
using Engine::Routine;

namespace {

void Track(const std::string& name) { FTUE::Instance().TrackSubStep(name); }

bool IsWon(const WaitForBattleEnd& step) {
  return PlayerSave::Instance().Get<CampaignProgression>().IsClearedOrCompletedState(step.Mission.Guid);
}

// --- The map

Ref<NodeMapSceneController> FindMap() { return Engine::World::Current().Find<NodeMapSceneController>(); }

// Nothing moves there by itself.
bool IsMapReady() {
  const auto map = FindMap();
  const auto gate = Engine::World::Current().Find<LoadingGate>();
  return IsAt(GameState::CampaignMap) && IsInMenu() && map && !map->MissionNodes().empty() &&
         !map->IsInMissionUnlockFlow() && gate && !gate->IsShut() &&
         !RewardCollectController::Instance().IsUnderWay();
}

// The end of a battle leads there by itself, unless the menu was just turning to another page: it stays on that one then,
// which the pager doesn't know.
Routine GoToCampaign() {
  co_await Engine::Until(&IsInMenu);
  Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen = GameModeSubMenu::Campaign;
  co_await Engine::Seconds(0.5);  // where the menu opens by itself
  if (ScrollRectSnap::IsValid() && MainMenuSceneManager::Instance().CurrentPage() != MainMenuScene::Battle)
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::BATTLE_INDEX, "tutorial");
  co_await Engine::Until(&IsMapReady);
  {
    const InputBlock block("What has been won is shown");  // a moment later
    co_await Engine::Seconds(1);
  }
  co_await Engine::Until(&IsMapReady);
}

Routine LeaveMission(int32_t index) {
  co_await Engine::Until([] { return FindMap() && !FindMap()->MissionNodes().empty(); });
  FindMap()->DisableMissionNodes(index);
}
Routine LeaveOneMission(Ptr<BlockCampaignNodeInputs> step) {
  return LeaveMission(step->NodeIndexStillActive);
}

// --- The battle

// He can look at closed missions, too.
bool IsMissionChosen() {
  const auto popup = PopupManager::Instance().GetPopupById(PopupCampaignObjective::POPUP_ID);
  return popup && Orvex::FindObject(*popup, "_startButton")->IsActive();
}

// Only the map's nodes can be tapped meanwhile.
Routine WaitForMission() {
  if (LedMenu* const menu = FTUE::Instance().Menu()) menu->BlockInputs();
  co_await Engine::Until(&IsMissionChosen);
  if (LedMenu* const menu = FTUE::Instance().Menu()) menu->UnblockInputs();
  PopupTutorialDialog::CloseOpen();  // it may lie over the mission
  const auto find = [] { return Engine::World::Current().Find<PopupCampaignObjective>(); };
  co_await Engine::Until([find] { return bool(find()); });
  const auto popup = find();
  Orvex::FindObject(popup->Owner(), "_closeButton")->SetActive(false);
  const TapPointer pointer(*Orvex::FindObject(popup->Owner(), "_startButton")->Get<Engine::Button>());
  co_await Engine::Until([popup] { return !popup; });
  Track("battle_click_enter");
}

Routine Fight(Ptr<WaitForBattleEnd> step) {
  if (step->Mission.IsEmpty()) throw Engine::InvalidOperation("The tutorial's battle has no mission.");
  while (!IsWon(*step)) {
    co_await GoToCampaign();
    Track("battle_shown");
    // Who is quicker needs no advice.
    if (!IsMissionChosen()) co_await PlayTutorialStep(step->AfterCampaignSceneLoaded);
    co_await WaitForMission();
    co_await SeeBattleThrough();
  }
  Track("reward_collection");
  // He sees what is open now. The tutorial leads him on from there, also out of a mission that he began.
  FTUE::Instance().PlayBeside(LeaveMission(-1));
  co_await GoToCampaign();
}

}  // namespace

void DefineCampaignSteps(Engine::World& world) {
  DefineTutorialStep<BlockCampaignNodeInputs>(world, &LeaveOneMission);
  DefineTutorialStep<WaitForBattleEnd>(world, &Fight);
}

}  // namespace Zal
