// Battles, and the campaign that leads to them.
#include <algorithm>

#include "base/toolbox/scene_extensions.h"
#include "core/setup/setup.h"
#include "creatures/picker/creature_picker.h"
#include "devtools/automation/automatable.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/rendering/camera.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/node_map/node_map_scene_controller.h"
#include "fx/interface/arena_unlock_animation.h"
#include "session/player/player_save.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/results/result_layout_controller.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

namespace {

// The pause between two looks at the game in the loops below.
constexpr double LOOK = 0.2;  // seconds

// The mission that is open, and wasn't won.
Engine::Ref<MissionNodeController> FindNextMission(const NodeMapSceneController& map) {
  for (const auto& node : map.MissionNodes())
    if (node->GetNodeState() == CampaignEntityState::Unlocked) return node;
  return nullptr;
}

// The page may have opened with it.
Engine::Routine OpenCampaign(Engine::Ref<BattleModeMenuController> page) {
  const auto tab = Orvex::FindObject(page->Owner(), "_campaignTab")->Get<Engine::Toggle>();
  if (!tab->IsOn()) co_await Finger::Tap(tab);
}

// A tap can reach the map only when no mission is being unlocked, the doors are open and no popup
// lies over it. Without a LoadingGate the map counts as not shown.
bool IsShown(const NodeMapSceneController& map) {
  const auto doors = map.GetWorld().Find<LoadingGate>();
  return !map.IsInMissionUnlockFlow() && doors && !doors->IsShut() && !PopupManager::Instance().IsPopupOpen();
}
void TapMission(NodeMapSceneController& map, const MissionNodeController& mission) {
  const auto& nodes = map.MissionNodes();
  // Compared by address, so the mission must be one of this map's nodes, as those from
  // FindNextMission are.
  const auto index = std::ranges::find_if(nodes, [&](const auto& node) { return node.Get() == &mission; });
  // Jumps instead of gliding, because the mission's place on the screen is worked out right
  // afterwards.
  map.ScrollToNode(static_cast<int32_t>(index - nodes.begin()), DraggableCameraController::Move::Jump);
  const Engine::Vector3 seen = Engine::Camera::Main(map.GetWorld())->WorldToView(mission.Owner().Position());
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(map.GetWorld()).ScreenSize;
  // The view's coordinates are fractions of the screen: 0.5 on a width of 1080 is 540.
  Engine::Tap(Engine::Vector2(seen.X * screen.X, seen.Y * screen.Y));
}

// Somebody may tell the player something first.
Engine::Routine OpenMission(Engine::Ref<NodeMapSceneController> map) {
  // Await adds this text to its message when the step takes too long, so each loop says what it is
  // waiting for.
  std::string& obstacle = Engine::World::Current().Get<Finger>().Obstacle;
  Engine::Ref<MissionNodeController> mission;
  // The mission is looked for only once the map is shown, and both must hold in the same look.
  while (!IsShown(*map) || !(mission = FindNextMission(*map))) {
    obstacle = "no mission is open";
    co_await Engine::UnscaledSeconds(LOOK);
  }
  while (!PopupManager::Instance().IsPopupOpen()) {
    obstacle = "a tap on the mission changes nothing";
    // Repeated each second until some popup opens, since a single tap may come to nothing. The
    // position is worked out anew each time.
    TapMission(*map, *mission);
    co_await Engine::UnscaledSeconds(1);
  }
  while (!PopupManager::Instance().IsPopupOpen(PopupCampaignObjective::POPUP_ID)) {
    const std::string dialog(PopupCampaignDialog::POPUP_ID);
    // A dialog may need several taps, so its button is pressed at each look until the objective's
    // popup is there.
    if (PopupManager::Instance().IsPopupOpen(dialog)) co_await Finger::TapOn(dialog, "_continueButton");
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

// As many of his creatures as fit, from the first on.
Engine::Routine PickTeam(Engine::Ref<PveTeamSelectController> screen) {
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    // Looked up again for each creature, because a tap may change the picker. A creature without a
    // card, or with a blocked one, is passed over.
    const auto card = screen->Owner().GetBelow<CreaturePicker>()->FindCard(creature->CreatureDataId);
    if (card && Engine::WhatBlocksTap(card->Card()).empty()) Engine::Tap(card->Card());
    // Gives the offer time to open before it is looked for.
    co_await Engine::UnscaledSeconds(LOOK);
    // One that he could raise first comes along as it is.
    const std::string offer(PopupTwoActionWithBack::POPUP_ID);
    if (PopupManager::Instance().IsPopupOpen(offer)) co_await Finger::TapOn(offer, "_secondButton");
  }
  co_await Finger::TapPart(screen, "_startButton");
}

// The first one that can be tapped, of those that are ready.
template <class T>
bool TapFirst(const BattleUiController& ui, typename T::SlotMode ready) {
  for (const auto& slot : ui.Owner().GetAllBelow<T>()) {
    // WhatBlocksTap names what is in the way, so an empty answer means that the slot can be
    // tapped.
    if (slot->Mode() != ready || !Engine::WhatBlocksTap(*slot).empty()) continue;
    Engine::Tap(*slot);
    return true;
  }
  return false;
}

// Until the player can choose.
Engine::Routine Watch(Engine::Ref<BattleUiController> ui) {
  const auto isReady = [](const auto& slot) {
    return slot->Mode() == AbilitySlotController::SlotMode::AbilityReady;
  };
  // The reference turns empty when the battle's screen is gone, which ends the watch as well.
  while (ui && std::ranges::none_of(ui->Owner().GetAllBelow<AbilitySlotController>(), isReady)) {
    Finger::Listen();
    PopupManager::Instance().CloseAllPopup();  // what explains the battle
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

// Always the first ability, and the next creature, until there is a result.
Engine::Routine Fight(Engine::Ref<BattleUiController> ui) {
  // The result ends the fight, not the loss of the battle's screen, which may go earlier; hence ui
  // is checked at each look. The whole battle is one step and must fit into the step timeout.
  while (!Engine::World::Current().Find<ResultLayoutController>()) {
    Finger::Listen();
    PopupManager::Instance().CloseAllPopup();  // what explains the battle
    // At most one tap for each look: a card is tried only when no ability could be tapped.
    if (ui && !TapFirst<AbilitySlotController>(*ui, AbilitySlotController::SlotMode::AbilityReady))
      TapFirst<CardSlot>(*ui, CardSlot::SlotMode::Normal);
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

}  // namespace

// The quoted names are the words of the scenarios: the line "BattleUiController Fight" runs Fight.
// Renaming one here means changing the scenarios that use it.
const Setup BATTLE_PARTS([](Engine::World& world) {
  DefineAutomatable<BattleModeMenuController>(world, "BattleModeMenuController")
      .Presses("OpenArena", "_pvpTab")
      .Does("OpenCampaign", &OpenCampaign);
  // The scenario's word differs from the function's name: OpenNextMission runs OpenMission.
  DefineAutomatable<NodeMapSceneController>(world, "NodeMapSceneController")
      .Does("OpenNextMission", &OpenMission);
  DefineAutomatable<PveTeamSelectController>(world, "PveTeamSelectController").Does("PickTeam", &PickTeam);
  DefineAutomatable<BattleUiController>(world, "BattleUiController")
      .Does("Watch", &Watch)
      .Does("Fight", &Fight);
  // Continue appears twice without conflict, because each part has its own commands.
  DefineAutomatable<ResultLayoutController>(world, "ResultLayoutController")
      .Presses("Continue", "_continueButton");
  DefineAutomatable<ArenaUnlockAnimation>(world, "ArenaUnlockAnimation")
      .Presses("Continue", "_continueButton");
});

}  // namespace Zal
