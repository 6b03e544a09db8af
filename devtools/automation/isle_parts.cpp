// The trial isles.
#include <algorithm>

#include "core/setup/setup.h"
#include "devtools/automation/automatable.h"
#include "features/isles/isle_hud.h"
#include "features/isles/isle_map.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/popup_isle_objective.h"
#include "features/node_map/draggable_camera_controller_2d.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

constexpr double LOOK = 0.2;  // seconds

// He is shown around, and told things.
Engine::Routine WaitForArrival(Engine::Ref<IsleMap> map) {
  while (LoadingScreenManager::Instance().IsLoadingScreenActive() || map->IsArriving()) {
    Finger::Listen();
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

// The first place that is open. Somebody may say something of it first.
Engine::Routine OpenCurrentNode(Engine::Ref<IsleMap>) {
  IsleOfTrialManager& manager = IsleOfTrialManager::Instance();
  const Isle isle = manager.Current();
  const auto& nodes = isle.Progress().NodeProgressionList;
  const auto open = std::ranges::find_if(nodes, [&isle](const IOTNodeProgression& node) {
    return isle.StatusOf(node.IOTNodeGuid) == NodeStatus::InProgress;
  });
  if (open == nodes.end()) throw Engine::InvalidOperation("No place of the isle is open.");
  manager.OpenNode(open->IOTNodeGuid);
  while (!PopupManager::Instance().IsPopupOpen(PopupIsleObjective::POPUP_ID)) {
    Finger::Listen();
    co_await Engine::UnscaledSeconds(LOOK);
  }
}

// Over the land, from the beginning of the isle to the right.
Engine::Routine Pan(Engine::Ref<DraggableCameraController2d> camera) {
  constexpr float METRES = 20;
  constexpr int STEPS = 60;
  const Engine::Vector3 start = camera->Owner().Position();
  for (int i = 1; i <= STEPS; i++) {
    camera->MoveCameraToPosition(Engine::Vector3(start.X + METRES * float(i) / STEPS, 0, start.Z));
    co_await Engine::NextFrame();
  }
}

}  // namespace

const Setup ISLE_PARTS([](Engine::World& world) {
  DefineAutomatable<IsleOfTrialManager>(world, "IOTManager")
      .Does("Enter", [](IsleOfTrialManager& manager) { manager.Enter(); })
      .Tests("IOTEventPresent", [](IsleOfTrialManager&) { return IsleOfTrialManager::IsActive(); });
  DefineAutomatable<IsleHud>(world, "IsleOfTrialController")
      .Presses("Back", "_backButton")
      .Presses("Focus", "_focusButton")
      .Presses("Zoom", "_zoomButton");
  DefineAutomatable<IsleMap>(world, "IOTNodeMapSceneController")
      .Does("WaitForArrival", &WaitForArrival)
      .Does("ClickCurrentNode", &OpenCurrentNode);
  DefineAutomatable<DraggableCameraController2d>(world, "DraggableCameraController2d").Does("Pan", &Pan);
});

}  // namespace Zal
